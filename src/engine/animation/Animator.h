#pragma once

#include "engine/animation/AnimatorController.h"
#include "engine/animation/Pose.h"
#include "engine/core/Component.h"

#include <memory>

namespace engine {

// Plays a controller on the objects below this one, between the updates and the late updates.
// Several animators can share a skeleton, as long as their clips move different parts of it.
class Animator : public Component {
public:
    Animator() { SetOrder(-1000); }
    void Fields(FieldList& f) override;

    // Null: everything returns to its rest pose.
    void SetController(std::shared_ptr<AnimatorController> controller);
    const std::shared_ptr<AnimatorController>& controller() const { return _controller; }

    // Enters the state that has this trigger, whatever the current one is. A trigger that no state
    // has does nothing.
    void SetTrigger(std::string_view trigger);

    void SetFloat(std::string_view name, float value);
    float GetFloat(std::string_view name) const; // 0: not found

    // Enters a state by name, at once and without a blend, `seconds` into its clip. False: there is
    // no such state.
    bool Play(std::string_view state, float seconds = 0);

    // Empty without a controller.
    const std::string& stateName() const;
    const std::string& clipName() const;

    // Looks up the animated objects again. Call this after some of them have been replaced.
    void Rebind();

    float speed = 1;

protected:
    void OnCreated() override;
    void OnLateUpdate() override;

private:
    void Enter(std::size_t state, float fade);
    void FollowNumbers();
    void Advance(float seconds);
    void Apply();

    std::string _key;
    std::shared_ptr<AnimatorController> _controller;
    std::vector<float> _numbers;
    Pose _pose;
    std::size_t _state = 0;
    float _time = 0;  // position in the state's clip, in seconds
    float _fade = 0;  // length of the blend in seconds
    float _faded = 0; // seconds of the blend that have passed
};

} // namespace engine
