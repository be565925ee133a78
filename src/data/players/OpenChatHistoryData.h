#pragma once

#include "data/players/UserInformation.h"

// A line of the chat's history, and who said it.
struct OpenChatHistoryData {
    std::string userId;
    std::string userName;
    int userRaceType = 0;
    int userRaceIndex = 0;
    bool moderator = false;
    std::string chatMessage;

    static OpenChatHistoryData From(const UserInformation& speaker, std::string message) {
        return {speaker.userId,        speaker.userName,  speaker.userRaceType,
                speaker.userRaceIndex, speaker.moderator, std::move(message)};
    }
};
