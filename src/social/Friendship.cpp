/*
 * Tells how this player stands with another user, and sends the requests that change it. Sending
 * leaves the three bags in GameData untouched, so With gives a new answer only once the bags are
 * updated.
 */
#include "social/Friendship.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "protocol/friendList/FriendList.h"

#include <array>

using User = Friendship::User;
using Status = Friendship::Status;

static std::array<FriendlistFriendsBag*, 3> Lists() {
    return {&GameData::friendsBag(), &GameData::friendsRequestsReceivedBag(),
            &GameData::friendsRequestsSentBag()};
}

// The first bag with the user decides: friends, then requests received, then requests sent.
Status Friendship::With(std::string_view userId) {
    for (const auto* list : Lists()) {
        if (list->GetItemById(userId)) return list->bagStatus;
    }
    return Status::NOT_FRIEND;
}

static User Me() {
    return std::make_shared<FriendlistUserInformation>(GameData::userInformation());
}

void Friendship::Ask(const User& other) {
    Qelm_Multiuser::Instance().Send(OutputFriendListAddFriend({Me(), other}));
}
void Friendship::TakeBack(const User& other) {
    Qelm_Multiuser::Instance().Send(OutputFriendListCancelRequest({Me(), other}));
}
void Friendship::Answer(const User& other, bool accept) {
    // The one who asked comes first in the pair. Here that is the other user, so the order is
    // reversed.
    Qelm_Multiuser::Instance().Send(OutputFriendListRequestResponse({{other, Me()}, accept}));
}
void Friendship::End(const User& other) {
    Qelm_Multiuser::Instance().Send(OutputFriendDeleteFriend({Me(), other}));
}

// A user who moves from one bag to another causes two calls, one for each bag.
void Friendship::Suscribe(const engine::Callback<void(const User&)>& callback) {
    for (auto* list : Lists()) {
        list->OnAddFriendToBag += callback;
        list->OnRemoveFriendFromBag += callback;
    }
}
