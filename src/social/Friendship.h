#pragma once

#include "data/bags/FriendlistFriendsBag.h"

// How the player and another one stand to each other, and what the player can ask of the server
// about it. Whatever comes of it reaches the friend lists of GameData, for both.
struct Friendship {
    using User = std::shared_ptr<FriendlistUserInformation>;
    using Status = FriendlistUserInformation::FRIEND_STATUS;

    static Status With(std::string_view userId);
    static Status WithNamed(std::string_view userName); // special characters make no difference

    static void Ask(const User& other);
    static void TakeBack(const User& other); // what was asked
    static void Answer(const User& other, bool accept);
    static void End(const User& other);

    // Calls for everyone who joins or leaves one of the three lists.
    static void Suscribe(const engine::Callback<void(const User&)>& callback);
};
