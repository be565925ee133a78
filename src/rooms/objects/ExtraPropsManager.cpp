/*
 * Builds an object's properties from its catalog row and passes taps on to them. Initialice must
 * come before SetReady, which needs the stored object controller. The animator appears only when
 * its controller asset has loaded; TakeController then lets each property show its current state,
 * which makes up for changes that came in the meantime.
 */
#include "rooms/objects/ExtraPropsManager.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "rooms/objects/ChangeShaderStateOnTapExtraProp.h"
#include "rooms/objects/ChangeStateOnTapExtraProp.h"
#include "rooms/objects/ObjectRoomController.h"

using engine::AnimatorController;
using engine::Assets;
using engine::AudioSource;

// Adds the component whose class name the catalog gives; null: there is no such class.
static AbstractExtraProp* AddProperty(engine::SceneObject& object, std::string_view className) {
    if (className == "ChangeStateOnTapExtraProp")
        return &object.AddComponent<ChangeStateOnTapExtraProp>();
    if (className == "ChangeShaderStateOnTapExtraProp")
        return &object.AddComponent<ChangeShaderStateOnTapExtraProp>();
    return nullptr;
}

void ExtraPropsManager::Initialice(ObjectRoomController& controller) {
    _objectRoomController = &controller;
    for (const ObjectExtraPropsObjCat& each : controller.roomObjectData().objCat->extraProps) {
        AbstractExtraProp* property = AddProperty(object(), each.classProperty);
        // A row with an unknown class name is skipped, and the object keeps its other properties.
        if (!property) continue;
        property->Initialice(*this, controller, each);
        _listExtraProp.push_back(property);
    }
    // Without properties there is nothing to play, so the audio source that PlaySound uses is
    // added only below.
    if (_listExtraProp.empty()) return;
    constexpr float Volume = 0.95f; // for small things in the room
    object().AddComponent<AudioSource>().SetVolume(Volume);
}

void ExtraPropsManager::SetReady() {
    const std::string key = _objectRoomController->roomObjectData().objCat->namePrefab +
                            std::string(CONTROLLER_EXTENSION);
    auto& assets = world().System<Assets>();
    // An object need not have a controller. Without one, animator() stays null and properties that
    // need it never become ready.
    if (assets.Exists<AnimatorController>(key)) {
        assets.Load<AnimatorController>(key, {this, &ExtraPropsManager::TakeController});
    }
}

void ExtraPropsManager::TakeController(std::shared_ptr<AnimatorController> controller) {
    if (!controller) return;
    // Must be set before the loop: ShowCurrentState does nothing for a property whose IsReady
    // still finds no animator.
    _animator = &object().AddComponent<engine::Animator>();
    _animator->SetController(std::move(controller));
    for (const auto& property : _listExtraProp) {
        property->ShowCurrentState();
    }
}

void ExtraPropsManager::SendObjectSelectedToAllExtraProp() {
    for (const auto& property : _listExtraProp) {
        property->OnObjectSelected();
    }
}

void ExtraPropsManager::PlaySound(const std::string& key) const {
    // A state without a sound has an empty key.
    if (key.empty()) return;
    auto* source = GetComponent<AudioSource>();
    source->SetClip(world().System<Assets>().Get<engine::AudioClip>(key));
    source->Play();
}
