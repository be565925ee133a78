#pragma once

#include "guides/Question.h"
#include "guides/StationLesson.h"
#include "protocol/tutorials/Steps.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// One step of the onboarding, as a list of deeds: something is said, the player is led, he gets a
// prize. Some come before the server's answer, others after it.
//
//     before -> the server is told and names the next step -> after -> Completed
//
// If the player turns to something else, he is led back.
class OnboardingController : public engine::Trackable, public IReceiveTrama {
public:
    static std::unique_ptr<OnboardingController> GetFactory(std::string_view onboardingID);

    void Go();
    engine::Callback<void()> Completed; // called last: it may destroy this object

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

private:
    using Self = OnboardingController;
    enum class Where { ANYWHERE, IN_FOREST, ELSEWHERE };
    struct Deed {
        void (Self::*begin)(const Deed& deed);
        std::string_view text = {}, pose = {}; // what the presenter says, and how
        TutotialMissionGoId guide = TutotialMissionGoId::NONE;
        // Pause: seconds; Collect: the station's type; Note: the tag whose picture is shown.
        int value = 0;
        Where where = Where::ANYWHERE; // in any other place the deed is skipped
    };
    struct Step {
        std::string_view id, event;
        std::vector<Deed> before, after;
    };
    static const std::vector<Step>& Steps();

    explicit OnboardingController(const Step& step) : _step(step) {}

    void Begin(std::span<const Deed> deeds);
    void Next();
    void BeginDeed();
    void SendComplete();

    // --- Deeds: each ends with Next ---
    void Say(const Deed& deed);
    void Tell(const Deed& deed);    // doesn't wait for an answer
    void Welcome(const Deed& deed); // like Say; the hand shows how to answer
    void Lead(const Deed& deed);
    void Buy(const Deed& deed);
    void PlaceAll(const Deed& deed);
    void Note(const Deed& deed);
    void Collect(const Deed& deed);
    void ShowCollected(const Deed& deed);
    void ShowPrize(const Deed& deed);
    void Pause(const Deed& deed);
    void GiveHeart(const Deed& deed);

    // Made anew for each deed. The callbacks that a deed waits for are bound to it, so they are
    // dropped when the next deed begins.
    struct Patience : engine::Trackable {
        std::unique_ptr<Question> question;
    };
    auto Then() {
        return [this](const auto&...) { Next(); };
    }
    void LeadAgainLater();

    const Step& _step;
    std::span<const Deed> _deeds;
    std::unique_ptr<Patience> _patience;
    bool _isTold = false; // the server has answered
    OnboardingReward _reward;
    std::unique_ptr<StationLesson> _lesson;
};
