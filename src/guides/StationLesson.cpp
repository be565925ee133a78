/*
 * Takes a lesson from the tap on a station to the reward. When the guide completes, wood and river
 * go on to AskServer, while a bird goes through TapNest, which may first send it out and have the
 * guide run again on its return. The request goes to the server or to the owner's Ask, and
 * ReceiveTrama handles the server's answer. The flags tie these steps together: they drop repeated
 * taps, admit answers only after a request, and tell the lesson's own flight from an ordinary one.
 */
#include "guides/StationLesson.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/core/Tween.h"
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

StationLesson::StationLesson(Type type, int idTree) : _type(type), _idTree(idTree) {
    // A static setter: with several lessons, the one made last decides the tree.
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
    // No room, no outside manager or a controller of another kind all give null, so callers need
    // just one test.
    const OutsideManager* outside = room ? room->outsideManager() : nullptr;
    return outside ? dynamic_cast<ForestController*>(outside->GetOutsideController()) : nullptr;
}

BirdController* StationLesson::Bird() {
    const ForestController* forest = Forest();
    return forest ? forest->GetBirdManager()->GetBirdControllerFromId(IdBird) : nullptr;
}

void StationLesson::CallBirdHome() {
    if (BirdController* bird = Bird()) bird->SetStateIdle();
}

bool StationLesson::IsToWait() const {
    // For wood and river, or when there is no bird here, the pointer is null and nothing has to be
    // waited for.
    const BirdController* bird = _type == Type::BIRD ? Bird() : nullptr;
    if (!bird || bird->CanGoCollection() || bird->CanCollectReward()) return false;
    Presenter::Note("generic.label.birdWaitComeBack");
    NotNow();
    return true;
}

// --- The player has tapped the station ---

void StationLesson::OnGuideEnd(TutotialMissionGoId id, StepResult result) {
    if (id != GuideOf(_type) || result != StepResult::STEP_COMPLETED) return;
    _type == Type::BIRD ? TapNest() : AskServer();
}

void StationLesson::AskServer() {
    // Several paths can lead here for one tap, such as the guide's end and OnNestTapped; the
    // second is dropped.
    if (_isWaiting) return;
    // Energy is checked just for the usual request for wood or river. With Ask set, that is left
    // to the owner.
    const bool costsEnergy = !Ask && _type != Type::BIRD;
    if (costsEnergy && GameData::userInformation().energy < EnergyFor(_type)) {
        UI_SystemManager::Instance().Open(UI_ElementType::ENERGY_PANEL);
        return NotNow();
    }
    // Both flags are set before the request goes out, so that an answer arriving during the call
    // is already accepted.
    _isWaiting = _isAsked = true;
    if (Ask) return Ask();
    Qelm_Multiuser::Instance().Send(OutputComponentCollectionTutorial({_type}));
}

void StationLesson::TapNest() {
    BirdController* bird = Bird();
    if (!bird || IsToWait()) return;
    // The order matters. A bird that can go is sent out first; after IsToWait, any other has a
    // reward. If this lesson sent it, the tutorial's request follows, otherwise the ordinary one
    // with the flight's instance, or 0 if there is none.
    if (bird->CanGoCollection()) return SendBirdOut(*bird);
    if (_hasSentBird) return AskServer();
    const auto& flight = bird->birdStatus;
    Qelm_Multiuser::Instance().Send(
        OutputBirdCollectReward({IdBird, flight ? flight->idInstance : 0}));
}

void StationLesson::SendBirdOut(BirdController& bird) {
    // Must be set before the bird changes its state, because OnBird ignores everything while it is
    // false.
    _hasSentBird = true;
    _hold = CurrentRoom::Instance()->HoldPlayer();
    // Subscribed before the jump below, so that OnBird hears of the take-off too.
    bird.OnChangeBirdStatus += {this, &StationLesson::OnBird};
    bird.GetNestController()->OnCommitTapStation += {this, &StationLesson::OnNestTapped};
    BirdStatus flight{.idBird = IdBird};
    flight.SetTutorialTime();
    bird.SetStateJumpToFlyOut(flight);
}

void StationLesson::OnBird(BirdController::STATE state) {
    if (!_hasSentBird) return;
    // The exchange marks the explanation as given at the first take-off, so a second flight in the
    // same lesson brings none. It stands after the state test, so other states leave the flag
    // alone.
    if (state == BirdController::STATE::FLYING_OUT && !std::exchange(_isExplained, true)) {
        if (Ask) return Presenter::Say("onboarding.componentCollection.bird.msg1", "Presenting 2");
        const auto explain = [] {
            Presenter::Say("contextTutorial.birdsCanFetchComponents", "Idea");
        };
        engine::CallLater(*this, 1.5f, {this, explain}); // the player first sees it fly
    } else if (state == BirdController::STATE::FLY_BACK) {
        UI_SystemManager::Instance().HideMessage();
    } else if (state == BirdController::STATE::COLLECT_REWARD) {
        // The player is let go before the guide leads him to the nest. When that guide completes,
        // TapNest finds _hasSentBird set and asks the server.
        _hold.clear();
        TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::COLLECT_BIRD);
    }
}

// The player takes the gift without being led to it. The nest has asked for it, too, but in vain:
// the server knows nothing of this flight.
void StationLesson::OnNestTapped(AbstractStationController&) {
    const BirdController* bird = Bird();
    if (_hasSentBird && bird && bird->CanCollectReward()) AskServer();
}

// --- He gets something ---

bool StationLesson::IsOwnCollection(const Qelm_AbstractIncomingTrama& trama) const {
    // A tree's message counts only if it carries a treeResult; for bubbles and birds the right
    // user is enough.
    if (const auto* tree = trama.As<IncomingTreeComponentCollection>())
        return _type == Type::WOOD && tree->treeResult && IsPlayer(tree->idUser);
    if (const auto* bubble = trama.As<IncomingBubbleComponentCollection>())
        return _type == Type::RIVER && IsPlayer(bubble->idUser);
    const auto* bird = trama.As<IncomingBirdCollectReward>();
    return bird && _type == Type::BIRD && IsPlayer(bird->idUser);
}

void StationLesson::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const bool succeeded = trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
    if (const auto* collected = trama.As<IncomingComponentCollectionTutorial>()) {
        // A success must match this lesson's type, but a failure is accepted whatever type it
        // carries, as long as something was asked.
        if (!_isAsked || (succeeded && collected->componentCollectionType != _type)) return;
        _isWaiting = false;
        if (!succeeded) return NotNow();
        _isAsked = false;
        _hasSentBird = false;
        Show(collected->listStructItemData);
        // Comes last, so nothing here touches the lesson after the owner has been told.
        Learnt();
    } else if (succeeded && IsOwnCollection(trama)) {
        Learnt();
    }
}

void StationLesson::Show(const std::vector<StructItemData>& reward) const {
    const ForestController* forest = Forest();
    // Away from the forest there is nothing to animate; ReceiveTrama calls Learnt all the same.
    if (!forest) return;
    if (_type == Type::WOOD) {
        if (TreeController* tree = forest->GetTreeManager()->GetTreeFromId(_idTree))
            forest->GetTreeManager()->ShowAnimatedReward(*tree, reward);
    } else if (_type == Type::RIVER) {
        forest->GetBubbleManager()->AddTutorialSplash(reward);
    } else if (BirdController* bird = Bird()) {
        forest->GetBirdManager()->ShowAnimatedReward(*bird, reward);
        // The lesson's flight is unknown to the server, so the bird is put back to idle here.
        bird->SetStateIdle();
    }
}
