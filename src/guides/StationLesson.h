#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "outside/BirdController.h"
#include "protocol/tutorials/Steps.h"
#include "rooms/scene/Permission.h"
#include "tutorials/TutorialMissionGoGenericGo.h"

class AbstractStationController;
class ForestController;

// A newcomer's first collection at a station of the forest. Its owner starts the guide that leads
// there; when the player has tapped the station, the server gives him something to begin with, and
// that flies into his bag.
//
// A tap on a nest first sends the bird out for a moment; when it has returned, the player is led to
// the nest again. If the bird is back from an ordinary flight, its reward is collected as always.
class StationLesson : public engine::Trackable, public IReceiveTrama {
public:
    using Type = GuidedCollection::Type;

    StationLesson(Type type, int idTree);

    engine::Callback<void()> Learnt; // the player has collected here, in the lesson or by himself
    engine::Callback<void()> NotNow; // he lacks the energy, or the bird is away: lead him again
    // If set, it is called in place of the usual request: the owner then asks the server, and
    // passes the reward to Show.
    engine::Callback<void()> Ask;
    void Show(const std::vector<StructItemData>& reward) const;

    // Whether the bird is away. If so, this tells the player, and calls NotNow.
    bool IsToWait() const;
    static void CallBirdHome();

    static TutotialMissionGoId GuideOf(Type type);
    static int EnergyFor(Type type);
    static ForestController* Forest(); // null: the player is elsewhere

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

private:
    void OnGuideEnd(TutotialMissionGoId id, StepResult result);
    void AskServer();

    static BirdController* Bird(); // null: the player is elsewhere
    void TapNest();
    void SendBirdOut(BirdController& bird);
    void OnBird(BirdController::STATE state);
    void OnNestTapped(AbstractStationController&);
    bool IsOwnCollection(const Qelm_AbstractIncomingTrama& trama) const;

    Type _type;
    int _idTree;
    bool _isAsked = false;   // stays true after a failure, so that a late answer is accepted
    bool _isWaiting = false; // a request is under way: no other is sent
    bool _hasSentBird = false;
    bool _isExplained = false; // the player knows what birds do
    RoomHold _hold;            // holds the player while the bird flies
};
