#pragma once

#include "data/bags/FriendlistFriendsBag.h"
#include "protocol/Message.h"

#include <memory>

// The three lists of the player. What changes them arrives as IncomingFriendlistChange, which the
// friend bags take.
struct FriendLists {
    BagItems listFriends;
    BagItems listRequestsReceived;
    BagItems listRequestsSent;
};
using OutputFriendListGetFriends = Request<"friendlistGetFriendList">;
using IncomingFriendListGetFriends = Reply<"friendlistGetFriendList", FriendLists>;

// Who of the friends is online, and where.
struct FriendStates {
    BagItems listFriends;
};
using OutputFriendListGetFriendsState = Request<"friendlistGetFriendListState">;
using IncomingFriendListGetFriendsState = Reply<"friendlistGetFriendListState", FriendStates>;

// Who asked, and who was asked. Whoever removes a friend stands first.
struct FriendPair {
    std::shared_ptr<FriendlistUserInformation> userInformationSend;
    std::shared_ptr<FriendlistUserInformation> userInformationReceive;
};
using OutputFriendListAddFriend = Request<"friendlistAddFriend", FriendPair>;
using OutputFriendListCancelRequest = Request<"friendlistCancelRequest", FriendPair>;
using OutputFriendDeleteFriend = Request<"friendlistDeleteFriend", FriendPair>;

struct FriendAnswer : FriendPair {
    bool acceptRequest = false;
};
using OutputFriendListRequestResponse = Request<"friendlistRequestResponse", FriendAnswer>;
