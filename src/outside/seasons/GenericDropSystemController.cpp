/*
 * Takes a drop from its placing to its return to the pool. Initialize prepares it for each use,
 * Enter asks the server when the player walks in, and UserCollect ends the use once the player has
 * got it. Subclasses hook in through OnInit, OnWalkedInto and ReturnToPool.
 */
#include "outside/seasons/GenericDropSystemController.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "outside/PlayerCollider.h"
#include "outside/seasons/DropSystemGenericPool.h"
#include "protocol/dropSystem/Drops.h"

#include <utility>

ENGINE_COMPONENT(GenericDropSystemController);
ENGINE_COMPONENT(DropSystemGenericPool);

void GenericDropSystemController::OnCreated() {
    GetComponent<engine::Collider>()->Entered += {this, &GenericDropSystemController::Enter};
}

void GenericDropSystemController::Initialize(const engine::SceneObject& spot,
                                             engine::SceneObject& container,
                                             const DropSystemDropInstanceData& drop,
                                             bool flagSound) {
    _dropItem = drop;
    // The object may have been used before. If _hasSent stayed true, Enter would ignore the
    // player.
    _hasSent = false;
    _isActive = true;
    object().SetParent(&container);
    object().SetPosition(spot.position());
    object().SetRotation(spot.rotation());
    object().SetActive(true);
    // Comes last, so that a subclass finds the object placed and active.
    OnInit(flagSound);
}

void GenericDropSystemController::OnInit(bool flagSound) {
    if (flagSound) AudioManager::Instance().Play(AUDIO_CLIPS::HALLOWEEN_DROP_APPEAR);
}

void GenericDropSystemController::Enter(engine::Collider& who) {
    if (_hasSent || !IsPlayer(who)) return;
    // Energy equal to the drop's is enough. With less, _hasSent stays false, so the player can
    // come back and try again.
    if (GameData::userInformation().energy < _dropItem.energy) {
        UI_SystemManager::Instance().Open(UI_ElementType::ENERGY_PANEL);
        return;
    }
    // From now on, walking in again sends nothing more for this use of the object.
    _hasSent = true;
    OnWalkedInto(who);
    Qelm_Multiuser::Instance().Send(OutputDropSystemCollect({_dropItem}));
}

void GenericDropSystemController::UserCollect(DropSystemGenericPool& pool) {
    // exchange clears the flag and gives its old value, so a second call does nothing, even while
    // a chest is still opening.
    if (std::exchange(_isActive, false)) ReturnToPool(pool);
}

void GenericDropSystemController::ReturnToPool(DropSystemGenericPool& pool) {
    pool.ReturnToPool(*this);
}
