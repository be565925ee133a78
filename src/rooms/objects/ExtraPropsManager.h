#pragma once

#include "engine/core/Component.h"
#include "rooms/objects/AbstractExtraProp.h"

#include <memory>
#include <vector>

namespace engine {
class Animator;
struct AnimatorController;
} // namespace engine

// The interactive properties of an object: what a tap in the room changes about it. This component
// owns the animator and the audio source that they share.
class ExtraPropsManager : public engine::Component {
public:
    static constexpr std::string_view CONTROLLER_EXTENSION = "_Controller";

    void Initialice(ObjectRoomController& object);
    // Called when the model is in place. Loads the animator controller named after it, if any.
    void SetReady();

    // Call it when the object is tapped.
    void SendObjectSelectedToAllExtraProp();

    engine::Animator* animator() const { return _animator; } // null until it can play
    void PlaySound(const std::string& key) const;

private:
    void TakeController(std::shared_ptr<engine::AnimatorController> controller);

    engine::Ref<ObjectRoomController> _objectRoomController;
    std::vector<engine::Ref<AbstractExtraProp>> _listExtraProp; // in the catalog row's order
    engine::Ref<engine::Animator> _animator;
};
