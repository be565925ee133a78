#pragma once

#include "data/Record.h"
#include "engine/core/Enum.h"

#include <string>

// The step of the context tutorial that the player is on.
NAMED_ENUM(ContextTutorialId, NONE, PLAY_ANIMATION, SHOW_EMOJI, CHAT_MSG, PLACE_AN_ITEM,
           PLACE_STICKER, PLACE_TEXTURE, PLACE_COLOR, INTERACT_WITH_OBJECT, VISIT_THE_DISCO,
           LOVE_A_ROOM, BUY_SOMETHING, CRAFT_SOMETHING, COLLECT_WOOD, COLLECT_RIVER, COLLECT_BIRD,
           RECEIVE_HEART, COLLECT_RIVER_AND_CRAFT, COLLECT_BIRD_AND_CRAFT, ROTATE_AN_ITEM,
           COMPLETE = 1000);

// Which tutorial the server has given the player, and how far he is in it.
struct OnboardingStatus {
    enum class TUTORIAL_VERSION {
        NONE = -1,
        CONTEXT_TUTORIAL,
        SHORT_CONTEXT_THEN_TUTORIAL_MISSION,
        TUTORIAL_3_TASKS
    };
    // The phase within SHORT_CONTEXT_THEN_TUTORIAL_MISSION.
    enum class TUTORIAL_STATUS {
        NONE,
        CONTEXT_TUTORIAL,
        TUTORIAL_MISSIONS,
        TUTORIAL_MISSIONS_COMPLETE
    };

    std::string onboardingID = "none";
    ContextTutorialId contextTutorialID = ContextTutorialId::NONE;
    TUTORIAL_VERSION tutorialVersion = TUTORIAL_VERSION::NONE;
    TUTORIAL_STATUS tutorialStatus = TUTORIAL_STATUS::NONE;

    bool operator==(const OnboardingStatus&) const = default;
};
RECORD(OnboardingStatus);
