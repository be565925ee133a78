#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Ease.h"
#include "engine/core/Math.h"

#include <functional>
#include <memory>
#include <vector>

namespace engine {

class SceneObject;

// Changes a value gradually to another, on the world's clock. It begins with the next step, which
// also reads the start value. If its target is destroyed, it ends without the completion call. By
// default it eases with OutQuad and runs once.
//
//     ScaleTo(*card, Vec3(1), 0.3f).SetEase(Ease::OutBack).OnComplete({this, &Hud::CardShown});
class Tween {
public:
    enum class Loop { Restart, Yoyo };

    Tween() = default;

    Tween& SetEase(Ease ease);
    Tween& SetDelay(float seconds);
    Tween& SetLoops(int count, Loop loop = Loop::Restart); // -1: for ever
    Tween& OnComplete(Callback<void()> callback);

    bool isActive() const;
    void Kill();     // stops it where it is, without the completion call
    void Complete(); // sets the end value, with the completion call

protected:
    friend class Tweens;
    friend class Sequence;
    struct State;

    explicit Tween(std::shared_ptr<State> state) : _state(std::move(state)) {}

    std::shared_ptr<State> _state;
};

// Several tweens on one time line.
class Sequence : public Tween {
public:
    Sequence();

    Sequence& Append(Tween tween); // after everything so far
    Sequence& Join(Tween tween);   // begins together with the last appended tween
    Sequence& Insert(float at, Tween tween);
    Sequence& AppendInterval(float seconds);
    Sequence& AppendCallback(Callback<void()> callback);
    Sequence& InsertCallback(float at, Callback<void()> callback);
};

// Runs the tweens of a world.
class Tweens {
public:
    void Step(float seconds);

    // `begin` reads the start value, `apply` sets the value for an eased progress.
    Tween Start(const Trackable* target, float seconds, std::function<void()> begin,
                std::function<void(float)> apply);
    void Add(const Tween& tween);
    void Kill(const Trackable* target, bool complete);

private:
    static void KillIn(const std::shared_ptr<Tween::State>& state, const Trackable* target,
                       bool complete);

    std::vector<std::shared_ptr<Tween::State>> _running;
};

Tween StartTween(const Trackable& target, float seconds, std::function<void()> begin,
                 std::function<void(float)> apply);

// Changes any value that has + - *: `get` reads it, `set` writes it. Both may refer to the target.
template<class Get, class Set, class Value>
Tween TweenValue(const Trackable& target, Get get, Set set, Value to, float seconds) {
    auto from = std::make_shared<Value>(to);
    return StartTween(
        target, seconds, [from, get] { *from = get(); },
        [from, set, to](float t) { set(*from + (to - *from) * t); });
}

Tween MoveTo(SceneObject& object, Vec3 localPosition, float seconds);
Tween MoveInWorldTo(SceneObject& object, Vec3 position, float seconds);
Tween ScaleTo(SceneObject& object, Vec3 scale, float seconds);
Tween ScaleAxisTo(SceneObject& object, int axis, float scale, float seconds);

// Turns from the object's present angles to `localEuler`, in degrees; 720 makes two full turns.
Tween RotateTo(SceneObject& object, Vec3 localEuler, float seconds);

// Calls the callback after a delay.
Tween CallLater(const Trackable& owner, float seconds, Callback<void()> callback);

// Kills all tweens of the target; with `complete` it completes them instead.
void KillTweens(const Trackable& target, bool complete = false);

} // namespace engine
