#pragma once

#include "data/PrizeBundleData.h"
#include "data/players/OnboardingStatus.h"
#include "protocol/Message.h"

#include <string>

// The guided collection of components in the outside areas.
struct GuidedCollection {
    enum class Type { WOOD, RIVER, BIRD };
    Type componentCollectionType = Type::WOOD;
};
struct GuidedReward : PrizeBundleData {
    GuidedCollection::Type componentCollectionType = GuidedCollection::Type::WOOD;

    static constexpr bool TellsFirst = true;
};
using OutputComponentCollectionTutorial = Request<"ComponentCollectionTutorial", GuidedCollection>;
using IncomingComponentCollectionTutorial = Reply<"ComponentCollectionTutorial", GuidedReward>;

// A step of the context tutorial is done.
struct DoneContextStep {
    ContextTutorialId contextTutorialId = ContextTutorialId::NONE;
    int indexPack = 0; // the reward that the player chose
};
struct ContextStepReward {
    ContextTutorialId contextTutorialId = ContextTutorialId::NONE; // the next step
    OnboardingStatus::TUTORIAL_STATUS tutorialStatus = OnboardingStatus::TUTORIAL_STATUS::NONE;
    PrizeBundleData prizeBundleData;

    void Apply() const;
};
using OutputContextTutorialStepComplete = Request<"ContextTutorialStepComplete", DoneContextStep>;
using IncomingContextTutorialStepComplete = Reply<"ContextTutorialStepComplete", ContextStepReward>;

// A step of the first tutorial is done.
struct DoneOnboardingStep {
    std::string onboardingId;
    int indexPack = 0;
};
struct OnboardingReward : PrizeBundleData {
    std::string onboardingId; // the next step

    static constexpr bool TellsFirst = true;
    void Apply() const;
};
using OutputOnboardingStepComplete = Request<"OnboardingStepComplete", DoneOnboardingStep>;
using IncomingOnboardingStepComplete = Reply<"OnboardingStepComplete", OnboardingReward>;
