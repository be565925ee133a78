/*
 * Shows what is at one bubble spot and turns taps into requests. The manager hands it pooled
 * objects, which it places under itself while it records the state. A tap doesn't remove the
 * bubble: it sends the ids of the spot and of the bubble to the server, or opens the energy panel
 * if the player has no energy left.
 */
#include "outside/BubbleController.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/render/MeshRenderer.h"
#include "protocol/outside/Stations.h"

ENGINE_COMPONENT(BubbleController);
ENGINE_COMPONENT(BubbleTutorialController);

using engine::SceneObject;
using engine::Vec3;

static constexpr float SecondsToRise = 0.7f;

void BubbleController::SetSpot(int idBubble, SceneObject& bank) {
    _idBubble = idBubble;
    _destinationPosition = &bank;
}

Vec3 BubbleController::GetDestinationPoint() const {
    return (_destinationPosition ? *_destinationPosition : object()).position();
}

void BubbleController::OnTap() {
    if (GameData::userInformation().energy <= 0) {
        UI_SystemManager::Instance().Open(UI_ElementType::ENERGY_PANEL);
        return;
    }
    Qelm_Multiuser::Instance().Send(OutputBubbleComponentCollection({_idBubble, _idInstance}));
    OnCommitTapStation.Invoke(*this);
}

void BubbleController::Attach(SceneObject& shown) {
    shown.SetParent(&object());
    shown.SetLocalPosition(Vec3(0));
    shown.SetLocalScale(Vec3(1));
    shown.SetActive(true);
}

void BubbleController::SetBubble(SceneObject& bubble, int idInstance) {
    Attach(bubble);
    engine::SetShadowBelow(bubble, false);
    bubble.SetLocalScale(Vec3(0.05f));
    engine::ScaleTo(bubble, Vec3(1), SecondsToRise).SetEase(engine::Ease::OutBack);
    _bubble = &bubble;
    _idInstance = idInstance;
    _stateBubble = STATE_BUBBLE::BUBBLE;
}

void BubbleController::SetSplash(SceneObject& splash) {
    Attach(splash);
    _stateBubble = STATE_BUBBLE::SPLASH;
}

// Only forgets the bubble and neither hides it nor returns it, so whoever calls this must first
// give the bubble back to its pool, as the reference is lost here.
void BubbleController::Clear() {
    _bubble = nullptr;
    _idInstance = NoInstance;
    _stateBubble = STATE_BUBBLE::NONE;
}
