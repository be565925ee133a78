#pragma once

#include <concepts>
#include <coroutine>
#include <cstdint>
#include <type_traits>
#include <utility>

namespace engine {

// Identifies a running routine. The handle can still be used after the routine has ended.
struct RoutineHandle {
    std::uint64_t id = 0;

    explicit operator bool() const { return id != 0; }
    bool operator==(const RoutineHandle&) const = default;
};

// What a routine can wait for. A co_await expression must hold no other temporaries.
//
//     co_await NextFrame();                  until the next frame's updates are done
//     co_await EndOfFrame();                 until this frame has been laid out and drawn
//     co_await Seconds(0.5f);                game time
//     co_await Until([this] { return _ready; });
//     co_await Finished(handle);             another routine
struct Wait {
    enum class Kind : std::uint8_t { NextFrame, EndOfFrame, Seconds, Condition, Routine };

    Kind kind = Kind::NextFrame;
    float seconds = 0;
    RoutineHandle routine;
    bool (*condition)(void*) = nullptr;
    void* state = nullptr;
};

inline Wait NextFrame() {
    return {};
}
inline Wait EndOfFrame() {
    return {.kind = Wait::Kind::EndOfFrame};
}
inline Wait Seconds(float seconds) {
    return {.kind = Wait::Kind::Seconds, .seconds = seconds};
}
inline Wait Finished(RoutineHandle routine) {
    return {.kind = Wait::Kind::Routine, .routine = routine};
}

// Tests the condition once a frame, and waits until it is true. The condition may capture `this`,
// pointers and references, nothing more.
template<std::predicate Condition>
struct Until {
    static_assert(std::is_trivially_destructible_v<Condition>, "capture pointers or references");
    Condition condition;

    explicit Until(Condition condition) : condition(condition) {}
};

// A function that runs over many frames. Write it as a member function or a free function that
// takes its parameters by value, never as a capturing lambda (its captures die with the lambda):
//
//     Routine Panel::Blink() {
//         while (true) {
//             _light->SetActive(!_light->activeSelf());
//             co_await Seconds(0.5f);
//         }
//     }
//
// `StartRoutine(Blink())` runs it at once up to its first wait. It ends with its host: what comes
// after a wait never runs once the host has been destroyed or switched off.
class [[nodiscard]] Routine {
public:
    struct promise_type {
        Wait wait;

        Routine get_return_object() {
            return Routine(std::coroutine_handle<promise_type>::from_promise(*this));
        }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { throw; }

        std::suspend_always await_transform(Wait next) {
            wait = next;
            return {};
        }
        template<class Condition>
        auto await_transform(Until<Condition> until) {
            struct Awaiter {
                Condition condition;
                promise_type* promise;

                bool await_ready() { return condition(); }
                void await_suspend(std::coroutine_handle<>) {
                    promise->wait = {
                        .kind = Wait::Kind::Condition,
                        .condition =
                            [](void* self) { return static_cast<Awaiter*>(self)->condition(); },
                        .state = this};
                }
                void await_resume() {}
            };
            return Awaiter{until.condition, this};
        }
    };

    Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_handle, other._handle);
        return *this;
    }
    ~Routine() {
        if (_handle) _handle.destroy();
    }

    // For the scheduler: runs up to the next wait.
    void Resume() { _handle.resume(); }
    bool isDone() const { return _handle.done(); }
    const Wait& wait() const { return _handle.promise().wait; }

private:
    explicit Routine(std::coroutine_handle<promise_type> handle) : _handle(handle) {}

    std::coroutine_handle<promise_type> _handle;
};

} // namespace engine
