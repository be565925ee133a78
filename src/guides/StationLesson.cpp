#include "guides/StationLesson.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "guides/Presenter.h"
#include "guides/TutorialMissionGoStepCollect.h"
#include "outside/ForestController.h"
#include "outside/NestController.h"
#include "outside/TreeController.h"
#include "protocol/outside/Stations.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/OutsideManager.h"
#include "tutorials/TutorialMissionGoManager.h"

static constexpr int IdBird = 1;

StationLesson::StationLesson(Type type, int idTree, engine::Callback<void()> learnt,
                             engine::Callback<void()> ask)
    : _type(type), _idTree(idTree), _learnt(std::move(learnt)), _ask(std::move(ask)),
      _asksItself(!_ask) {
    TutorialMissionGoStepCollect::SetIdTreeToTap(idTree);
    TutorialMissionGoManager::OnEventMissionComplete += {this, &StationLesson::OnGuideEnd};
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingComponentCollectionTutorial::Id, IncomingTreeComponentCollection::Id,
               IncomingBubbleComponentCollection::Id, IncomingBirdCollectReward::Id});
}

TutotialMissionGoId StationLesson::GuideOf(Type type) {
    using enum TutotialMissionGoId;
    return type == Type::WOOD ? COLLECT_WOOD : type == Type::RIVER ? COLLECT_RIVER : COLLECT_BIRD;
}

int StationLesson::EnergyFor(Type type) {
    const ConfigWithClient& costs = GameData::configWithClient();
    return type == Type::WOOD    ? costs.energyRequiredForComponentCollectionTree
           : type == Type::RIVER ? costs.energyRequiredForComponentCollectionRiver
                                 : costs.energyRequiredForComponentCollectionBird;
}

ForestController* StationLesson::Forest() {
    const CurrentRoom* room = CurrentRoom::Instance();
    const OutsideManager* outside = room ? room->outsideManager() : nullptr;
    return outside ? dynamic_cast<ForestController*>(outside->GetOutsideController()) : nullptr;
}

BirdController* StationLesson::Bird() const {
    const ForestController* forest = Forest();
    return forest ? forest->GetBirdManager()->GetBirdControllerFromId(IdBird) : nullptr;
}

// --- The player has tapped the station ---

void StationLesson::OnGuideEnd(TutotialMissionGoId id, StepResult result) {
    if (id != GuideOf(_type) || result != StepResult::STEP_COMPLETED) return;
    if (_type == Type::BIRD) return TapNest();
    Ask();
}

void StationLesson::Ask() {
    if (!_asksItself) return _ask();
    if (GameData::userInformation().energy < EnergyFor(_type)) {
        UI_SystemManager::Instance().Open(UI_ElementType::ENERGY_PANEL);
        return;
    }
    if (std::exchange(_isAsked, true)) return;
    Qelm_Multiuser::Instance().Send(OutputComponentCollectionTutorial({_type}));
}

void StationLesson::TapNest() {
    BirdController* bird = Bird();
    if (!bird) return;
    if (bird->CanCollectReward()) {
        if (_hasSentBird) return Ask();
        const auto& flight = bird->birdStatus;
        Qelm_Multiuser::Instance().Send(
            OutputBirdCollectReward({IdBird, flight ? flight->idInstance : 0}));
    } else if (bird->CanGoCollection()) {
        SendBirdOut(*bird);
    } else {
        Presenter::Note("generic.label.birdWaitComeBack");
    }
}

void StationLesson::SendBirdOut(BirdController& bird) {
    _hasSentBird = true;
    _hold = CurrentRoom::Instance()->HoldPlayer();
    bird.OnChangeBirdStatus += {this, &StationLesson::OnBird};
    BirdStatus flight{.idBird = IdBird};
    flight.SetTutorialTime();
    bird.SetStateJumpToFlyOut(flight);
}

void StationLesson::OnBird(BirdController::STATE state) {
    if (!_hasSentBird) return;
    if (state == BirdController::STATE::FLYING_OUT && !std::exchange(_isExplained, true)) {
        Presenter::Say("contextTutorial.birdsCanFetchComponents", "Idea");
    } else if (state == BirdController::STATE::COLLECT_REWARD) {
        UI_SystemManager::Instance().HideMessage();
        _hold.clear();
        TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::COLLECT_BIRD);
    }
}

// --- He gets something ---

bool StationLesson::IsOwnCollection(const Qelm_AbstractIncomingTrama& trama) const {
    const std::string& player = GameData::userInformation().userId;
    if (const auto* tree = trama.As<IncomingTreeComponentCollection>())
        return _type == Type::WOOD && tree->treeResult && tree->idUser == player;
    if (const auto* bubble = trama.As<IncomingBubbleComponentCollection>())
        return _type == Type::RIVER && bubble->idUser == player;
    const auto* bird = trama.As<IncomingBirdCollectReward>();
    return bird && _type == Type::BIRD && bird->idUser == player;
}

void StationLesson::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* collected = trama.As<IncomingComponentCollectionTutorial>();
    const bool succeeded = trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
    if (collected && !succeeded) _isAsked = false;
    if (!succeeded) return;
    if (collected) {
        if (collected->componentCollectionType != _type || !std::exchange(_isAsked, false)) return;
        _hasSentBird = false;
        Show(collected->listStructItemData);
    } else if (!IsOwnCollection(trama)) {
        return;
    }
    _learnt();
}

void StationLesson::Show(const std::vector<StructItemData>& reward) const {
    const ForestController* forest = Forest();
    if (!forest) return;
    if (_type == Type::WOOD) {
        if (TreeController* tree = forest->GetTreeManager()->GetTreeFromId(_idTree))
            forest->GetTreeManager()->ShowAnimatedReward(*tree, reward);
    } else if (_type == Type::RIVER) {
        forest->GetBubbleManager()->AddTutorialSplash(reward);
    } else if (BirdController* bird = Bird()) {
        forest->GetBirdManager()->ShowAnimatedReward(*bird, reward);
        bird->SetStateIdle();
    }
}
