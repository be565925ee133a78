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
// prize. Between them stands the server's word.
//
//     before -> the server is told and names the next step -> after -> Completed
//
// Who is led and does something else is led again.
class OnboardingController : public engine::Trackable, public IReceiveTrama {
public:
    static std::unique_ptr<OnboardingController> GetFactory(std::string_view onboardingID);

    void Go();
    engine::Callback<void()> Completed; // the last thing that it does

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

private:
    using Self = OnboardingController;
    enum class Where { ANYWHERE, IN_FOREST, ELSEWHERE };
    struct Deed {
        void (Self::*begin)(const Deed& deed);
        std::string_view text = {}, pose = {}; // what the presenter says, and how
        TutotialMissionGoId guide = TutotialMissionGoId::NONE;
        int value = 0;                 // seconds, or the tag whose picture stands beside the text
        Where where = Where::ANYWHERE; // left out in other places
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
    void Tell(const Deed& deed);    // and go on
    void Welcome(const Deed& deed); // and show how one answers
    void Lead(const Deed& deed);
    void Buy(const Deed& deed);
    void PlaceAll(const Deed& deed);
    void Note(const Deed& deed);
    void Collect(const Deed& deed);
    void ShowCollected(const Deed& deed);
    void ShowPrize(const Deed& deed);
    void Pause(const Deed& deed);
    void GiveHeart(const Deed& deed);

    // What a deed waits for ends with the deed.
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
    bool _isTold = false; // the server
    OnboardingReward _reward;
    std::unique_ptr<StationLesson> _lesson;
};
