#pragma once

#include "protocol/Message.h"

#include <string>

// What avatars say and do. The server sends it to everyone in the room, even to the sender.

struct ChatPhrase {
    std::string idUser;
    int idChat = 0;
};
using OutputUserChatMsg = Request<"UserSetChatMsg", ChatPhrase>;
using IncomingUserChatMsg = Reply<"UserSetChatMsg", ChatPhrase>;

struct ChatLine {
    std::string idUser;
    std::string userName;
    std::string chatMessage;
    std::string chatMessageFilter;
};
using OutputUserOpenChat = Request<"UserOpenChat", ChatLine>;

struct HeardChatLine {
    static constexpr int MaxCharacters = 70; // longer lines are cut: other clients may allow more

    std::string idUser;
    std::string chatMessage; // as another player typed it: show its markup as plain text
};
using IncomingUserOpenChat = Reply<"UserOpenChat", HeardChatLine>;

struct AvatarAnimation {
    std::string idUser;
    int idAnimation = 0;
};
using OutputUserPlayAnimation = Request<"UserPlayAnimation", AvatarAnimation>;
using IncomingUserPlayAnimation = Reply<"UserPlayAnimation", AvatarAnimation>;

struct AvatarEmoji {
    std::string idUser;
    int idEmoji = 0;
};
using OutputUserSetEmoji = Request<"UserSetEmoji", AvatarEmoji>;
using IncomingUserSetEmoji = Reply<"UserSetEmoji", AvatarEmoji>;

struct ReachedLevel {
    std::string idUser;
    int level = 0;
};
using IncomingUserLevelUp = Reply<"UserLevelUp", ReachedLevel>;
