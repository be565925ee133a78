#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "outside/BirdController.h"
#include "protocol/tutorials/Steps.h"
#include "rooms/scene/Permission.h"
#include "tutorials/TutorialMissionGoGenericGo.h"

class ForestController;

// A newcomer's first collection at a station of the forest. Whoever wants it starts the guide that
// leads there; when the player has tapped the station, the server gives him something to begin
// with, and that flies into his bag.
//
// A bird is sent out first, for a moment, and the player is led back to its nest when it has
// returned. What it has brought from an ordinary flight is taken as always.
class StationLesson : public engine::Trackable, public IReceiveTrama {
public:
    using Type = GuidedCollection::Type;

    StationLesson(Type type, int idTree);

    engine::Callback<void()> Learnt; // he has it, also after an ordinary collection
    engine::Callback<void()> NotNow; // he lacks the energy, or the bird is away: lead him again
    // Who sets this asks the server himself, and shows what it gives.
    engine::Callback<void()> Ask;
    void Show(const std::vector<StructItemData>& reward) const;

    // The bird is on a flight. He is told so, and NotNow follows.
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
    bool IsOwnCollection(const Qelm_AbstractIncomingTrama& trama) const;

    Type _type;
    int _idTree;
    bool _isAsked = false;
    bool _isWaiting = false; // for the server's answer; one that comes later still counts
    bool _hasSentBird = false;
    bool _isExplained = false; // what birds do
    RoomHold _hold;            // while the bird flies
};
