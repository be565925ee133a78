#pragma once

#include "data/bags/FriendlistFriendsBag.h"
#include "protocol/Message.h"

#include <memory>

// The player's friends, and the requests that he received and sent. Changes arrive as
// IncomingFriendlistChange, which the friend bags handle.
struct FriendLists {
    BagItems listFriends;
    BagItems listRequestsReceived;
    BagItems listRequestsSent;
};
using OutputFriendListGetFriends = Request<"friendlistGetFriendList">;
using IncomingFriendListGetFriends = Reply<"friendlistGetFriendList", FriendLists>;

// Which friends are online, and where.
struct FriendStates {
    BagItems listFriends;
};
using OutputFriendListGetFriendsState = Request<"friendlistGetFriendListState">;
using IncomingFriendListGetFriendsState = Reply<"friendlistGetFriendListState", FriendStates>;

// Who asked, and who was asked. For a removal, `userInformationSend` is the player who removes the
// other.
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
