#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "protocol/tutorials/Steps.h"
#include "tutorials/TutorialMissionGoGenericGo.h"

#include <memory>
#include <string>

class UI_ButtonContextualTutorial;
class UI_RoomReferences;

// One thing that the tutorial asks of a newcomer; a button over the room says what. States:
//
//     SHOWN     the hand points at the button
//     LED       he has tapped it: a guide leads him; when that ends without success, SHOWN again
//     DONE      he has done it, led or not, and the server has been told
//
// Then he gets a prize; closing that ends the step. If he leaves the room, the step begins again in
// the next room. A guide that is still leading him continues there.
class AbstractContextTutorialStep : public engine::Trackable, public IReceiveTrama {
public:
    using Trama = Qelm_AbstractIncomingTrama;

    static std::unique_ptr<AbstractContextTutorialStep> GetFactory(ContextTutorialId id);
    virtual ~AbstractContextTutorialStep();

    ContextTutorialId contextTutorialId() const { return _info.id; }
    void Go();
    engine::Callback<void()> Completed; // called last: it may destroy the step

    void ReceiveTrama(const Trama& trama) final;

protected:
    struct Info {
        ContextTutorialId id;
        const char* text; // what the button says
        int icon;         // an `iconType` of the tasks' catalog (TaskFactory::GetTaskIcon)
        const char* analytics;
        TutotialMissionGoId guide;
        float secondsUntilPrize; // counted from the action: he first sees what he did
        std::string_view trama;  // the message that reports the action
        bool (*isDone)(const Trama&) = nullptr; // null: any such message will do
    };
    explicit AbstractContextTutorialStep(const Info& info) : _info(info) {}

    // --- What a step may do otherwise ---
    virtual void OnGo() {}    // when the step begins
    virtual void OnReady() {} // when the room is shown, unless a guide is running
    virtual void OnPress() { Lead(_info.guide); }
    virtual void OnDone() { SendComplete(); } // the player has done it; may be called again
    virtual float SecondsUntilPrize() const { return _info.secondsUntilPrize; }

    void Lead(TutotialMissionGoId guide);
    void Press();     // from SHOWN to LED: the player is now being led
    void ShowAgain(); // back to SHOWN, unless DONE
    void SendComplete();

    static void HideHand();
    static UI_RoomReferences& references();
    static void Count(const std::string& event);

private:
    enum class State { SHOWN, LED, DONE };

    void ShowHand() const;
    void Begin();
    void OnGuideEnd(TutotialMissionGoId id, StepResult result);
    void StopLeading();
    void OnReward(const ContextStepReward& reward);
    void ShowPrize(const PrizeBundleData& prize);
    static UI_ButtonContextualTutorial& button();
    std::string Description() const;
    std::string Icon() const;

    const Info& _info;
    State _state = State::SHOWN;
    double _timeDone = 0;
};
