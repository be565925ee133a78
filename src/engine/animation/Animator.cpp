/*
 * Steps through the states of a controller and poses the objects below with the current state's
 * clip. Triggers, Play, due transitions and the end of a clip lead to Enter, which resets the time
 * and the blend. A late update checks the numbers, moves time and blend on, and applies the pose.
 * Controllers can be shared, so the current state, its time and the values of the numbers are kept
 * here.
 */
#include "engine/animation/Animator.h"

#include "engine/assets/Assets.h"
#include "engine/core/Fields.h"
#include "engine/core/World.h"

#include <algorithm>
#include <cmath>

namespace engine {

ENGINE_COMPONENT(Animator);

static const std::string none;

void Animator::Fields(FieldList& f) {
    f("controller", _key)("speed", speed);
}

void Animator::OnCreated() {
    // A controller that was set earlier wins over the key.
    if (!_controller && !_key.empty()) {
        SetController(world().System<Assets>().Get<AnimatorController>(_key));
    }
}

void Animator::SetController(std::shared_ptr<AnimatorController> controller) {
    // The order matters: the clips must be fetched before Bind takes them, and Bind must come
    // before Enter, which applies the first state at once. The controller needs at least one
    // state.
    _pose.Release();
    _controller = std::move(controller);
    _numbers.clear();
    if (!_controller) return;
    if (!_controller->model.empty()) _controller->TakeClips(world().System<Assets>());
    for (const auto& number : _controller->numbers) {
        _numbers.push_back(number.value);
    }
    _pose.Bind(object(), _controller->clips);
    Enter(0, 0);
}

void Animator::Rebind() {
    if (!_controller) return;
    _pose.Bind(object(), _controller->clips);
    Apply();
}

// --- What makes it change ---

void Animator::SetTrigger(std::string_view trigger) {
    if (!_controller) return;
    const auto& states = _controller->states;
    // If several states have the trigger, the first in the list wins.
    const auto state = std::ranges::find_if(states, [&](const auto& each) {
        return std::ranges::find(each.triggers, trigger) != each.triggers.end();
    });
    if (state == states.end()) return;
    const std::size_t index = std::size_t(state - states.begin());
    if (index != _state || state->restart) Enter(index, state->fade);
}

bool Animator::Play(std::string_view state, float seconds) {
    const auto index = _controller ? _controller->FindState(state) : std::nullopt;
    if (!index) return false;
    Enter(*index, 0);
    // Without a positive offset, the start that Enter chose stays; for a fromEnd state with a
    // clip, that is the clip's end.
    if (seconds > 0) {
        _time = seconds;
        Apply();
    }
    return true;
}

void Animator::SetFloat(std::string_view name, float value) {
    const auto index = _controller ? _controller->FindNumber(name) : std::nullopt;
    if (index) _numbers[*index] = value;
}

float Animator::GetFloat(std::string_view name) const {
    const auto index = _controller ? _controller->FindNumber(name) : std::nullopt;
    return index ? _numbers[*index] : 0;
}

void Animator::FollowNumbers() {
    for (const auto& transition : _controller->transitions) {
        const float value = _numbers[transition.number];
        const bool isDue = transition.above ? value > transition.limit : value < transition.limit;
        // Skipping the current state keeps a transition from restarting its target in every frame
        // while the number stays past the limit.
        if (!isDue || transition.to == _state || transition.from.value_or(_state) != _state) {
            continue;
        }
        return Enter(transition.to, _controller->states[transition.to].fade);
    }
}

// --- Playing ---

const std::string& Animator::stateName() const {
    return _controller ? _controller->states[_state].name : none;
}

const std::string& Animator::clipName() const {
    return _controller ? _controller->states[_state].clipName : none;
}

void Animator::Enter(std::size_t state, float fade) {
    const auto& entered = _controller->states[state];
    _pose.BeginBlend();
    _state = state;
    _time = entered.fromEnd && entered.clip ? entered.clip->length : 0;
    _fade = fade;
    _faded = 0;
    if (fade <= 0) Apply();
}

void Animator::OnLateUpdate() {
    if (!_controller) return;
    const float seconds = world().deltaTime() * speed;
    // Comes before the time is added, since Enter sets _faded to 0 and a state entered here still
    // gets this frame's seconds.
    FollowNumbers();
    _faded += seconds;
    Advance(seconds);
    Apply();
}

void Animator::Advance(float seconds) {
    const auto& state = _controller->states[_state];
    const float length = state.clip ? state.clip->length : 0;
    _time += seconds * state.speed;
    if (_time < length) return;
    if (state.loop) {
        _time = length > 0 ? std::fmod(_time, length) : 0;
    } else if (state.next) {
        // The excess carries over: a clip of 1 s that has reached 1.2 s starts the next state 0.2
        // s further on, with 0.2 s of its blend passed.
        const float over = _time - length;
        Enter(*state.next, _controller->states[*state.next].fade);
        _time += over;
        _faded = over;
    } else {
        _time = length;
    }
}

void Animator::Apply() {
    // Eases the blend in and out: t = 0.25 gives a weight of about 0.16, and t = 0.5 gives 0.5.
    // Without a fade, t is 1, which also avoids a division by zero.
    const float t = _fade > 0 ? std::min(_faded / _fade, 1.0f) : 1;
    _pose.Apply(_controller->states[_state].clip.get(), _time, t * t * (3 - 2 * t));
}

} // namespace engine
