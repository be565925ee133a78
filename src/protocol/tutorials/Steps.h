#pragma once

#include "data/PrizeBundleData.h"
#include "data/players/OnboardingStatus.h"
#include "protocol/Message.h"

#include <string>

// The guided collection of components in the outside areas. Bag and wallet change right behind the
// reply.
struct GuidedCollection {
    enum class Type { WOOD, RIVER, BIRD };
    Type componentCollectionType = Type::WOOD;
};
struct GuidedReward : PrizeBundleData {
    GuidedCollection::Type componentCollectionType = GuidedCollection::Type::WOOD;
};
using OutputComponentCollectionTutorial = Request<"ComponentCollectionTutorial", GuidedCollection>;
using IncomingComponentCollectionTutorial = Reply<"ComponentCollectionTutorial", GuidedReward>;

// A step of the context tutorial is done. The prize is applied by who shows it.
struct DoneContextStep {
    ContextTutorialId contextTutorialId = ContextTutorialId::NONE;
    int indexPack = 0; // the reward that the player chose
};
struct ContextStepReward {
    ContextTutorialId contextTutorialId = ContextTutorialId::NONE; // the next step
    OnboardingStatus::TUTORIAL_STATUS tutorialStatus = OnboardingStatus::TUTORIAL_STATUS::NONE;
    PrizeBundleData prizeBundleData;
};
using OutputContextTutorialStepComplete = Request<"ContextTutorialStepComplete", DoneContextStep>;
using IncomingContextTutorialStepComplete = Reply<"ContextTutorialStepComplete", ContextStepReward>;

// A step of the first tutorial is done. Its items are put into the bags right behind the reply; its
// numbers are applied by who shows them.
struct DoneOnboardingStep {
    std::string onboardingId;
    int indexPack = 0;
};
struct OnboardingReward : PrizeBundleData {
    std::string onboardingId;
};
using OutputOnboardingStepComplete = Request<"OnboardingStepComplete", DoneOnboardingStep>;
using IncomingOnboardingStepComplete = Reply<"OnboardingStepComplete", OnboardingReward>;
