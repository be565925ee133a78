#pragma once

#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace engine {

// Tells all its holders whether a certain object still exists. Main thread only.
class Life {
public:
    Life() = default;
    Life(const Life& other) : _state(other._state) {
        if (_state) ++_state->holders;
    }
    Life(Life&& other) noexcept : _state(std::exchange(other._state, nullptr)) {}
    Life& operator=(Life other) noexcept {
        std::swap(_state, other._state);
        return *this;
    }
    ~Life() {
        if (_state && --_state->holders == 0) delete _state;
    }

    static Life Begin() {
        Life life;
        life._state = new State;
        return life;
    }
    void End() {
        if (_state) _state->alive = false;
    }
    explicit operator bool() const { return _state && _state->alive; }
    bool isBegun() const { return _state != nullptr; }

private:
    struct State {
        std::uint32_t holders = 1;
        bool alive = true;
    };
    State* _state = nullptr;
};

// Base of all classes that weak handles (Ref) and callbacks can refer to: these notice when the
// object is destroyed.
class Trackable {
public:
    Trackable() = default;
    Trackable(const Trackable&) {}
    Trackable& operator=(const Trackable&) { return *this; }

    const Life& life() const {
        if (!_life.isBegun()) _life = Life::Begin();
        return _life;
    }

protected:
    ~Trackable() { _life.End(); }

    // From now on every handle reads as absent, although the memory may stay for a while.
    void EndLife() {
        life();
        _life.End();
    }

private:
    mutable Life _life;
};

// A weak handle: tests false once its object has been destroyed. Using it all the same throws: the
// log gets a line, and the game goes on.
template<class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : _object(object) {
        if (object) _life = object->life();
    }
    template<class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(other.get()) {}

    T* get() const { return _life ? _object : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* object = get()) return *object;
        throw std::logic_error("used an object or component that is gone or was never set");
    }
    operator T*() const { return get(); }

private:
    T* _object = nullptr;
    Life _life;
};

} // namespace engine
