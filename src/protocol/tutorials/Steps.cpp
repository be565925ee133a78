/*
 * Reads the server's answers when the player finishes a guided collection, a context step or an
 * onboarding step. Each handler lets `Succeeded` deal with refusals, then builds a reply that
 * holds the prize and delivers it. Collections and onboarding steps afterwards announce the
 * prize's numbers for the screen, and this has to come after the delivery, which updates the
 * player's record. The `Apply` methods store the next step in that record.
 */
#include "protocol/tutorials/Steps.h"

#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "protocol/Reading.h"

using services::DataObject;
using services::GameServerEvent;

template<>
struct Describe<GuidedCollection> {
    static constexpr RecordInfo Info{"OutputComponentCollectionTutorial"};
    // Serves both directions: the request is written with this key, and `OnComponentCollection`
    // reads the type back through the same record.
    static void Keys(auto& key, auto& r) {
        key("typeComponentCollection", r.componentCollectionType);
    }
};
DEFINE_RECORD(GuidedCollection);

template<>
struct Describe<DoneContextStep> {
    static constexpr RecordInfo Info{"OutputContextTutorialStepComplete"};
    static void Keys(auto& key, auto& r) {
        key("contextTutorialId", r.contextTutorialId);
        key("packIndex", r.indexPack);
    }
};
DEFINE_RECORD(DoneContextStep);

template<>
struct Describe<DoneOnboardingStep> {
    static constexpr RecordInfo Info{"OutputOnboardingStepComplete"};
    static void Keys(auto& key, auto& r) {
        key("onboardingId", r.onboardingId);
        key("packIndex", r.indexPack);
    }
};
DEFINE_RECORD(DoneOnboardingStep);

// Returns a reference into the player's record, so that the assignments in the `Apply` methods
// change the record itself.
static OnboardingStatus& Status() {
    return GameData::userInformation().onboardingStatus;
}

void ContextStepReward::Apply() const {
    Status().contextTutorialID = contextTutorialId;
    Status().tutorialStatus = tutorialStatus;
}

void OnboardingReward::Apply() const {
    Status().onboardingID = onboardingId;
}

static void OnComponentCollection(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<IncomingComponentCollectionTutorial, Rule::Map>(in)) return;
    // `GuidedReward` derives from `PrizeBundleData`: the first value fills that base, the second
    // the type. The reply has a name because its numbers are needed again after the delivery.
    const IncomingComponentCollectionTutorial reply(
        {ReadPrize(in), ReadRecord<GuidedCollection>(in).componentCollectionType});
    Deliver(reply);
    // `ShowNumbers` replaces the player's values with those in his record. Before `Deliver` it
    // would show the amounts without the prize.
    ShowNumbers(reply.listUserStatisticInformation);
}

// A step without a prize is treated as refused; only the first of several prizes is given.
static void OnContextTutorialStep(const GameServerEvent& event) {
    using Reply = IncomingContextTutorialStepComplete;
    const DataObject& in = *event.params;
    if (!Succeeded<Reply, Rule::Map>(in)) return;
    auto prizes = ListFromTrama<PrizeBundleData>(in.GetArray("prizeBundleData"));
    if (prizes.empty()) return Deliver(Reply::Failed());
    // `front()` needs the test for an empty list above. The list is local, so its first prize can
    // be moved out.
    Deliver(Reply({static_cast<ContextTutorialId>(in.GetInt("contextTutorialId")),
                   static_cast<OnboardingStatus::TUTORIAL_STATUS>(in.GetInt("tutorialStatus")),
                   std::move(prizes.front())}));
}

static void OnOnboardingStep(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<IncomingOnboardingStepComplete, Rule::Map>(in)) return;
    const IncomingOnboardingStepComplete reply({ReadPrize(in), in.GetText("onboardingId")});
    Deliver(reply);
    // The record has these numbers from the reply already. The message without "NoAuto" would also
    // go to `UserStatisticsManager`, which would apply them again.
    Deliver(IncomingChangeAvatarStatisticNoAuto({reply.listUserStatisticInformation}));
}

static const bool registeredSteps = Commands::Add({
    {.name = "ComponentCollectionTutorial",
     .read = OnComponentCollection,
     .to = Command::SentTo::RoomIfAny,
     .refuse = Refuse<IncomingComponentCollectionTutorial>,
     .refused = Command::Refused::Unanswered},
    {.name = "ContextTutorialStepComplete",
     .read = OnContextTutorialStep,
     .refuse = Refuse<IncomingContextTutorialStepComplete>,
     .refused = Command::Refused::Unanswered},
    {.name = "OnboardingStepComplete",
     .read = OnOnboardingStep,
     .refuse = Refuse<IncomingOnboardingStepComplete>,
     .refused = Command::Refused::Unanswered},
});
