/*
 * Changes values over time. A Tween is a handle to a shared State; Tweens::Step adds to its
 * elapsed time and calls Seek, which turns the time into a cycle and a fraction of it. Apply
 * passes the eased fraction to a function or, in a sequence, turns it into a time and seeks the
 * children. A sequence drives its own tweens, so Step drops them from its list. Tweens leave that
 * list when they are done or killed, or when their target is gone.
 */
#include "engine/core/Tween.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"

#include <algorithm>
#include <cmath>
#include <exception>
#include <limits>
#include <string>

namespace engine {

// Shared by the handles, the running list and the sequence that holds it, so a tween goes on when
// its handle is dropped.
struct Tween::State {
    const Trackable* target = nullptr;
    Life targetLife;
    std::function<void()> begin;
    std::function<void(float)> apply;
    Callback<void()> completed;

    float delay = 0, duration = 0;
    int loops = 1;
    Loop loop = Loop::Restart;
    Ease ease = Ease::OutQuad;

    double elapsed = 0;
    int cycle = 0;
    bool begun = false;
    bool done = false; // at its end; a sequence's next cycle resets it
    bool killed = false;
    bool inSequence = false; // the sequence drives it, not Tweens::Step

    struct Child {
        double at;
        std::shared_ptr<State> tween;
    };
    std::vector<Child> children; // the tweens, if this is a sequence
    double lastAppended = 0;

    bool isTargetGone() const { return target && !targetLife; }
    double Length() const {
        // With a delay of 0.5, a duration of 2 and 3 loops this is 6.5. Negative loops never end.
        return loops < 0 ? std::numeric_limits<double>::infinity()
                         : delay + double(duration) * loops;
    }

    // Goes to a time on its own time line, which begins with the delay.
    void Seek(double time) {
        const double local = time - delay;
        if (killed || isTargetGone()) return;
        // Before the start nothing happens, unless the tween had begun: then it returns to its
        // start value. Rewind relies on this.
        if (local < 0) {
            if (begun) Apply(0);
            return;
        }
        if (!begun) {
            // Runs begin when the delay has passed, not when the tween is made, and again after a
            // Rewind.
            begun = true;
            if (begin) begin();
        }
        const bool ends = loops >= 0 && local >= double(duration) * loops;
        // A duration of 0 ends at once, since local >= 0 already holds, and must not be divided
        // by.
        const double cycles = duration > 0 ? local / duration : 0;
        // At the end the last cycle counts, not the one after it. Two loops of 2 seconds give 2
        // cycles at time 4, but now stays 1 and t is 1, so Yoyo finishes at 1 - 1 = 0, its start.
        const int now = ends ? std::max(loops - 1, 0) : static_cast<int>(cycles);
        if (now > cycle) NextCycle(now);
        const float t = ends ? 1.0f : static_cast<float>(cycles - now);
        // With a duration of 2, the time 3.5 gives 1.75 cycles: now is 1 and t is 0.75. Yoyo runs
        // odd cycles backwards and applies 0.25.
        Apply(loop == Loop::Yoyo && now % 2 ? 1 - t : t);
        if (ends && !done) {
            // A sequence seeks its finished tweens again on later steps, and the flag keeps
            // completed from running each time.
            done = true;
            if (!killed) completed();
        }
    }

    void Apply(float t) {
        if (apply) return apply(Evaluate(ease, t));
        const double time = double(Evaluate(ease, t)) * duration;
        // When time goes back, rewinds the last tween first, as several may change one value.
        for (std::size_t i = children.size(); i-- > 0 && !killed;) {
            if (time < children[i].at) children[i].tween->Rewind();
        }
        // Copies the child and tests both conditions each time: a callback may lengthen or kill
        // this sequence.
        for (std::size_t i = 0; i < children.size() && !killed; ++i) {
            const Child child = children[i];
            // Finished tweens are applied again too. Where several change one value, the one
            // inserted last among those begun wins.
            if (time >= child.at) child.tween->Seek(time - child.at);
        }
    }

    void Rewind() {
        if (!begun) return;
        // Any time before the start will do. Clearing begun afterwards lets begin run anew, while
        // done stays set, so completed does not repeat when a Yoyo sequence runs back and forth.
        Seek(-1);
        begun = false;
    }

    // Brings a sequence's tweens to their ends, then rewinds them for the next cycle.
    void NextCycle(int now) {
        cycle = now;
        // Yoyo needs no reset, as the time itself runs back through the tweens.
        if (children.empty() || loop == Loop::Yoyo) return;
        // A step may jump over the end of a cycle. This finishes the tweens it skipped and runs
        // their completed callbacks.
        Apply(1);
        // Goes backwards, so that the start value of the earliest inserted tween is the one that
        // remains.
        for (auto child = children.rbegin(); child != children.rend(); ++child) {
            child->tween->Rewind();
            child->tween->done = false;
            child->tween->cycle = 0;
        }
    }
};

// The setters do nothing on an empty handle and return the tween, so calls can be chained.
Tween& Tween::SetEase(Ease ease) {
    if (_state) _state->ease = ease;
    return *this;
}
Tween& Tween::SetDelay(float seconds) {
    if (_state) _state->delay = seconds;
    return *this;
}
Tween& Tween::SetLoops(int count, Loop loop) {
    if (_state) {
        _state->loops = count;
        _state->loop = loop;
    }
    return *this;
}
Tween& Tween::OnComplete(Callback<void()> callback) {
    if (_state) _state->completed = std::move(callback);
    return *this;
}

bool Tween::isActive() const {
    return _state && !_state->done && !_state->killed && !_state->isTargetGone();
}

// Leaves the value where it is and does not run completed. The next Step drops the state from the
// list.
void Tween::Kill() {
    if (_state) _state->killed = true;
}

void Tween::Complete() {
    if (!isActive()) return;
    // Keeps the state alive, even if a callback replaces or drops this handle.
    const auto state = _state;
    // An endless tween ends with its current cycle: in cycle 3, counted from 0, loops becomes 4.
    if (state->loops < 0) state->loops = state->cycle + 1;
    state->elapsed = state->Length();
    state->Seek(state->elapsed);
    state->killed = true;
}

// Has no target and no apply function. It joins the running list at once, so it plays without a
// separate start call.
Sequence::Sequence() : Tween(std::make_shared<State>()) {
    _state->ease = Ease::Linear;
    World::Current().tweens().Add(*this);
}

// After a tween of 1 second and an interval of 0.5, the next one appended begins at 1.5.
Sequence& Sequence::Append(Tween tween) {
    return Insert(_state->duration, std::move(tween));
}

// Begins together with the tween inserted last, or at 0 if there is none.
Sequence& Sequence::Join(Tween tween) {
    return Insert(static_cast<float>(_state->lastAppended), std::move(tween));
}

Sequence& Sequence::Insert(float at, Tween tween) {
    if (!tween._state) return *this;
    if (tween._state->loops < 0) tween._state->loops = 1; // without an end, nothing could follow it
    // The tween may already be in the running list. The flag makes Step skip and then remove it,
    // so it is not moved on twice.
    tween._state->inSequence = true;
    _state->lastAppended = at;
    // Reads delay, duration and loops now: settings changed after the insertion no longer lengthen
    // the sequence.
    _state->duration = std::max(_state->duration, static_cast<float>(at + tween._state->Length()));
    _state->children.push_back({at, std::move(tween._state)});
    return *this;
}

Sequence& Sequence::AppendInterval(float seconds) {
    _state->duration += seconds;
    return *this;
}

Sequence& Sequence::AppendCallback(Callback<void()> callback) {
    return InsertCallback(_state->duration, std::move(callback));
}

Sequence& Sequence::InsertCallback(float at, Callback<void()> callback) {
    // A tween of no length, which completes as soon as the sequence reaches it.
    Tween call(std::make_shared<State>());
    call._state->completed = std::move(callback);
    const double last = _state->lastAppended;
    Insert(at, std::move(call));
    // Restored so that a Join after a callback still lines up with the last tween, not with the
    // callback.
    _state->lastAppended = last;
    return *this;
}

void Tweens::Step(float seconds) {
    const std::size_t count = _running.size(); // tweens that callbacks start wait for the next step
    for (std::size_t i = 0; i < count; ++i) {
        // A copy of the pointer, as callbacks may add tweens and so move the list's storage.
        const auto tween = _running[i];
        if (tween->done || tween->killed || tween->inSequence) continue;
        tween->elapsed += seconds;
        try {
            tween->Seek(tween->elapsed);
        } catch (const std::exception& error) {
            LogError(std::string("a tween failed and ends: ") + error.what());
            tween->killed = true;
        }
    }
    std::erase_if(_running, [](const auto& tween) {
        return tween->done || tween->killed || tween->inSequence || tween->isTargetGone();
    });
}

Tween Tweens::Start(const Trackable* target, float seconds, std::function<void()> begin,
                    std::function<void(float)> apply) {
    auto state = std::make_shared<Tween::State>();
    state->target = target;
    if (target) state->targetLife = target->life();
    // A negative time counts as 0, and such a tween ends on its first step unless it is given a
    // delay. Nothing is applied here, so setters chained to the result still count from the start.
    state->duration = std::max(seconds, 0.0f);
    state->begin = std::move(begin);
    state->apply = std::move(apply);
    Tween tween(std::move(state));
    Add(tween);
    return tween;
}

void Tweens::Add(const Tween& tween) {
    _running.push_back(tween._state);
}

void Tweens::Kill(const Trackable* target, bool complete) {
    // Completing a tween runs callbacks that may add to _running, so the loop uses a copy.
    const auto running = _running;
    for (const auto& state : running) {
        KillIn(state, target, complete);
    }
}

void Tweens::KillIn(const std::shared_ptr<Tween::State>& state, const Trackable* target,
                    bool complete) {
    // Reaches tweens inside sequences too. A sequence has no target itself, so it goes on with its
    // other tweens.
    for (const auto& child : state->children) {
        KillIn(child.tween, target, complete);
    }
    if (state->target != target) return;
    Tween tween(state);
    if (complete) tween.Complete();
    tween.Kill();
}

Tween StartTween(const Trackable& target, float seconds, std::function<void()> begin,
                 std::function<void(float)> apply) {
    return World::Current().tweens().Start(&target, seconds, std::move(begin), std::move(apply));
}

Tween MoveTo(SceneObject& object, Vec3 localPosition, float seconds) {
    return TweenValue(
        object, [&] { return object.localPosition(); },
        [&](Vec3 at) { object.SetLocalPosition(at); }, localPosition, seconds);
}

// SetPosition converts to the parent's space on each call, so the path holds in the world even if
// the parent moves.
Tween MoveInWorldTo(SceneObject& object, Vec3 position, float seconds) {
    return TweenValue(
        object, [&] { return object.position(); }, [&](Vec3 at) { object.SetPosition(at); },
        position, seconds);
}

Tween ScaleTo(SceneObject& object, Vec3 scale, float seconds) {
    return TweenValue(
        object, [&] { return object.localScale(); }, [&](Vec3 to) { object.SetLocalScale(to); },
        scale, seconds);
}

Tween ScaleAxisTo(SceneObject& object, int axis, float scale, float seconds) {
    return TweenValue(
        object, [&object, axis] { return object.localScale()[axis]; },
        [&object, axis](float to) {
            // Reads the whole scale anew each time, so tweens of different axes can run together.
            Vec3 all = object.localScale();
            all[axis] = to;
            object.SetLocalScale(all);
        },
        scale, seconds);
}

Tween RotateTo(SceneObject& object, Vec3 localEuler, float seconds) {
    return TweenValue(
        object, [&] { return object.localEuler(); }, [&](Vec3 to) { object.SetLocalEuler(to); },
        localEuler, seconds);
}

Tween CallLater(const Trackable& owner, float seconds, Callback<void()> callback) {
    // The tween changes nothing and serves as a timer. With owner as its target, the callback does
    // not run once the owner is gone.
    return StartTween(owner, seconds, nullptr, [](float) {}).OnComplete(std::move(callback));
}

void KillTweens(const Trackable& target, bool complete) {
    World::Current().tweens().Kill(&target, complete);
}

} // namespace engine
