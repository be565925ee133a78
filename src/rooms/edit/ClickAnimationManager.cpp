/*
 * Places a mark at the end of the avatar's walk and lets it grow and fade. Each new room
 * subscribes its walk manager, and each walk restarts one tween that drives Show from 0 to 1.
 */
#include "rooms/edit/ClickAnimationManager.h"

#include "engine/core/Tween.h"
#include "engine/render/MeshRenderer.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSceneManager.h"
#include "rooms/walk/AbstractWalkManager.h"

#include <algorithm>

ENGINE_COMPONENT(ClickAnimationManager);

using engine::Vec3;

void ClickAnimationManager::OnStarted() {
    _clickObject->SetActive(false);
    RoomSceneManager::OnCurrenRoomReady += {this, &ClickAnimationManager::OnCurrenRoomReady};
}

void ClickAnimationManager::OnCurrenRoomReady() {
    if (AbstractWalkManager* walkManager = CurrentRoom::Instance()->walkManager()) {
        walkManager->OnAvatarStartWalking += {this, &ClickAnimationManager::OnAvatarStartWalking};
    }
}

void ClickAnimationManager::OnAvatarStartWalking(const Vec3& start, const Vec3& end) {
    constexpr float AboveGround = 0.02f, Seconds = 1.5f;
    const Vec3 way = end - start;
    _clickObject->SetPosition(end + Vec3(0, AboveGround, 0));
    // Turns the mark in the walking direction: a way of (1, 0, 0) gives 90 degrees, (0, 0, 1)
    // gives 0.
    _clickObject->SetLocalEuler({0, glm::degrees(std::atan2(way.x, way.z)), 0});
    Show(0);
    // Ends the tween of an earlier walk, which would otherwise keep changing the same mark.
    engine::KillTweens(*this);
    engine::TweenValue(
        *this, [] { return 0.0f; }, [this](float part) { Show(part); }, 1.0f, Seconds);
}

// The mark grows while it fades.
void ClickAnimationManager::Show(float part) {
    const float opacity = 1 - part;
    // At part 0.9 the opacity is 0.1, so the mark is already off. Its scale starts at 0.1, not at
    // zero.
    _clickObject->SetActive(opacity >= 0.15f);
    _clickObject->SetLocalScale(Vec3(std::max(part, 0.1f)));
    _clickObject->GetComponent<engine::MeshRenderer>()->Own()->SetColor("_BaseColor",
                                                                        {1, 1, 1, opacity});
}
