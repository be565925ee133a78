#include "outside/NestController.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "engine/core/Tween.h"
#include "engine/core/World.h"
#include "outside/BirdController.h"
#include "protocol/outside/Stations.h"

static constexpr double SecondsForAnAnswer = 10;

void NestController::SetBird(int idBird, BirdController& bird) {
    _idBird = idBird;
    _birdController = &bird;
    auto& server = Qelm_Multiuser::Instance();
    server.Suscribe(this, {IncomingBirdGetStatus::Id, IncomingBirdFlyOut::Id});
    server.Send(OutputBirdGetStatus({idBird}));
    engine::CallLater(*this, SecondsForAnAnswer, {this, &NestController::AssumeAtHome});
}

void NestController::AssumeAtHome() {
    if (!_birdController->initialized) _birdController->Initialize({});
}

void NestController::OnTap() {
    OnTapStationBefore.Invoke(*this);
    if (!canTap) return;
    auto& server = Qelm_Multiuser::Instance();
    if (_birdController->CanCollectReward()) {
        const auto& status = _birdController->birdStatus;
        server.Send(OutputBirdCollectReward({_idBird, status ? status->idInstance : 0}));
        return OnCommitTapStation.Invoke(*this);
    }
    if (!_birdController->CanGoCollection() || world().time() < _waitingServerFlyResponse) return;
    if (GameData::userInformation().energy <= 0) {
        UI_SystemManager::Instance().Open(UI_ElementType::ENERGY_PANEL);
        return;
    }
    _waitingServerFlyResponse = world().time() + SecondsForAnAnswer;
    _birdController->Greet();
    server.Send(OutputBirdFlyOut(
        {.idBird = _idBird, .birdHappiness = 21, .birdVelocity = 32, .birdStrength = 43}));
    OnCommitTapStation.Invoke(*this);
}

// Every nest hears of every bird. An answer for one that is at home does not name it, but then any
// other that is away is still to come.
void NestController::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const BirdState* state = trama.As<IncomingBirdGetStatus>();
    const bool isFlight = !state;
    if (isFlight) state = trama.As<IncomingBirdFlyOut>();
    if (!state) return;
    if (!state->birdStatus) return AssumeAtHome();
    if (state->birdStatus->idBird != _idBird) return;
    if (!isFlight) return _birdController->Initialize(state->birdStatus);
    if (world().time() >= _waitingServerFlyResponse) return;
    _waitingServerFlyResponse = 0;
    _birdController->SetStateJumpToFlyOut(state->birdStatus);
}
