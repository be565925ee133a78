/*
 * Decides what a tap on a nest does. If the bird has a reward, it is requested from the server;
 * otherwise, if the bird can go and the player has energy, the flight is requested through the
 * bird manager. Further flight requests are then held back until OnFlight brings the answer.
 * SetBird has to run before the first tap.
 */
#include "outside/NestController.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "outside/BirdController.h"
#include "outside/BirdManager.h"
#include "protocol/outside/Stations.h"

void NestController::SetBird(int idBird, BirdController& bird, BirdManager& birds) {
    _idBird = idBird;
    _birdController = &bird;
    _birds = &birds;
}

void NestController::OnTap() {
    OnTapStationBefore.Invoke(*this);
    // Read after the event, so a subscriber that changes canTap decides about this very tap.
    if (!canTap) return;
    if (_birdController->CanCollectReward()) {
        const auto& status = _birdController->birdStatus;
        Qelm_Multiuser::Instance().Send(
            OutputBirdCollectReward({_idBird, status ? status->idInstance : 0}));
        return OnCommitTapStation.Invoke(*this);
    }
    if (!_birdController->CanGoCollection() || _waitingServerFlyResponse) return;
    if (GameData::userInformation().energy <= 0) {
        UI_SystemManager::Instance().Open(UI_ElementType::ENERGY_PANEL);
        return;
    }
    _waitingServerFlyResponse = true;
    _birdController->Greet();
    _birds->Ask(*this, BirdManager::Question::FlyOut);
    OnCommitTapStation.Invoke(*this);
}

void NestController::OnFlight(const BirdState& state) {
    // Cleared for a refusal too, or the nest could never ask for a flight again.
    _waitingServerFlyResponse = false;
    _birdController->SetStateJumpToFlyOut(state.birdStatus);
}
