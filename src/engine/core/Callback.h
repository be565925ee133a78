#pragma once

#include "engine/core/Trackable.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstring>
#include <memory>
#include <vector>

namespace engine {

template<class Signature>
class Callback;

// A target and a method. Two callbacks that name the same target and method are equal, even if they
// were made separately. A callback whose target is gone does nothing and returns an empty value.
//
//     Callback<void(int)> onLevel{this, &Hud::ShowLevel};
//
// A closure may replace the method. It is called only while its owner exists, and such a callback
// equals only its own copies.
template<class R, class... Args>
class Callback<R(Args...)> {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template<class T, class M>
    requires(std::is_base_of_v<Trackable, T>&& std::is_member_function_pointer_v<M>)
        Callback(T* target, M method)
        : _call(&CallMethod<T, M>), _target(target), _life(target->life()) {
        static_assert(sizeof(M) <= sizeof(_method));
        std::memcpy(_method.data(), &method, sizeof(M));
    }

    template<class T, class F>
    requires(std::is_base_of_v<Trackable, T>&& std::is_invocable_v<F&, Args...>)
        Callback(T* owner, F closure)
        : _call(&CallClosure<F>), _life(owner->life()),
          _closure(std::make_shared<F>(std::move(closure))) {}

    // A function needs no target and is always there.
    Callback(R (*function)(Args...)) : _call(&CallFunction), _life(Life::Begin()) {
        std::memcpy(_method.data(), &function, sizeof(function));
    }

    explicit operator bool() const { return _call && _life; }

    R operator()(Args... args) const {
        if (!*this) return R();
        return _call(*this, std::forward<Args>(args)...);
    }

    bool operator==(const Callback& other) const {
        return _call == other._call && _target == other._target && _method == other._method &&
               _closure == other._closure;
    }

private:
    using Call = R (*)(const Callback&, Args...);

    template<class T, class M>
    static R CallMethod(const Callback& self, Args... args) {
        M method;
        std::memcpy(&method, self._method.data(), sizeof(M));
        return (static_cast<T*>(self._target)->*method)(std::forward<Args>(args)...);
    }
    template<class F>
    static R CallClosure(const Callback& self, Args... args) {
        auto keep = self._closure; // the closure may remove its own callback
        return (*static_cast<F*>(keep.get()))(std::forward<Args>(args)...);
    }
    static R CallFunction(const Callback& self, Args... args) {
        R (*function)(Args...);
        std::memcpy(&function, self._method.data(), sizeof(function));
        return function(std::forward<Args>(args)...);
    }

    Call _call = nullptr;
    void* _target = nullptr;
    std::array<std::byte, 2 * sizeof(void*)> _method{};
    Life _life;
    std::shared_ptr<void> _closure;
};

// An ordered list that can be walked while it changes: a walk sees the list as it was at its start.
template<class T>
class WalkableList {
public:
    using Items = std::vector<T>;

    void Add(T item) { Own().push_back(std::move(item)); }

    // Removes every equal entry; returns whether there was one.
    bool Remove(const T& item) {
        if (!Contains(item)) return false;
        std::erase(Own(), item);
        return true;
    }
    template<class Condition>
    void RemoveIf(Condition condition) {
        if (_items && std::ranges::any_of(*_items, condition)) std::erase_if(Own(), condition);
    }
    bool Contains(const T& item) const {
        return _items && std::ranges::find(*_items, item) != _items->end();
    }
    void Clear() { _items.reset(); }
    bool empty() const { return !_items || _items->empty(); }
    std::size_t size() const { return _items ? _items->size() : 0; }

    // Hold the result while walking it.
    std::shared_ptr<const Items> Walk() const { return _items ? _items : Nothing(); }

private:
    Items& Own() {
        if (!_items) {
            _items = std::make_shared<Items>();
        } else if (_items.use_count() > 1) {
            _items = std::make_shared<Items>(*_items);
        }
        return *_items;
    }
    static const std::shared_ptr<Items>& Nothing() {
        static const auto nothing = std::make_shared<Items>();
        return nothing;
    }

    std::shared_ptr<Items> _items;
};

// Something that others can subscribe to. The list may hold a callback twice; `-=` removes every
// equal one. Changes to the list while the event is raised take effect the next time: a callback
// that is removed is still called, unless its target has been destroyed.
template<class... Args>
class Event {
public:
    using Handler = Callback<void(Args...)>;

    void operator+=(Handler handler) {
        if (_handlers.size() >= _sweepAt) Sweep();
        _handlers.Add(std::move(handler));
    }
    void operator-=(const Handler& handler) { _handlers.Remove(handler); }

    void Invoke(Args... args) const {
        const auto handlers = _handlers.Walk();
        for (const Handler& handler : *handlers) {
            handler(args...);
        }
    }

    bool empty() const { return _handlers.empty(); }
    void Clear() { _handlers.Clear(); }

private:
    // Forgets handlers whose target is gone, so that an event that outlives its subscribers does
    // not grow for ever.
    void Sweep() {
        _handlers.RemoveIf([](const Handler& handler) { return !handler; });
        _sweepAt = 2 * _handlers.size() + 16;
    }

    WalkableList<Handler> _handlers;
    std::size_t _sweepAt = 16;
};

} // namespace engine
