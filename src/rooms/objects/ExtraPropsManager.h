#pragma once

#include "engine/core/Component.h"
#include "rooms/objects/AbstractExtraProp.h"

#include <memory>
#include <vector>

namespace engine {
class Animator;
struct AnimatorController;
} // namespace engine

// The interactive properties of an object: what a tap in the room changes about it. It owns what
// they share, the animator and the voice.
class ExtraPropsManager : public engine::Component {
public:
    static constexpr std::string_view CONTROLLER_EXTENSION = "_Controller";

    void Initialice(ObjectRoomController& object);
    // The model is in place. Objects that move get the controller of their name.
    void SetReady();

    // The object was tapped.
    void SendObjectSelectedToAllExtraProp();

    engine::Animator* animator() const { return _animator; } // null until it can play
    void PlaySound(const std::string& key) const;

private:
    void TakeController(std::shared_ptr<engine::AnimatorController> controller);

    engine::Ref<ObjectRoomController> _objectRoomController;
    std::vector<engine::Ref<AbstractExtraProp>> _listExtraProp; // as in the catalog row
    engine::Ref<engine::Animator> _animator;
};
