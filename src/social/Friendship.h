#pragma once

#include "data/bags/FriendlistFriendsBag.h"

// The friendship between the player and another player, and the requests that change it. The server
// then tells both players, which updates their friend lists in GameData.
struct Friendship {
    using User = std::shared_ptr<FriendlistUserInformation>;
    using Status = FriendlistUserInformation::FRIEND_STATUS;

    static Status With(std::string_view userId);

    static void Ask(const User& other);
    static void TakeBack(const User& other); // the player's own request
    static void Answer(const User& other, bool accept);
    static void End(const User& other);

    // `callback` gets each player who is added to or removed from the friends, the received
    // requests or the sent requests.
    static void Suscribe(const engine::Callback<void(const User&)>& callback);
};
