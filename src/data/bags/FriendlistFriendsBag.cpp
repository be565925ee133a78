/*
 * Keeps one friend list in step with the server's pushes. The status given at construction decides
 * which pushes the bag subscribes to and which of the two players in a push it lists. ReceiveTrama
 * works out that player, then goes through the inherited AddItem and RemoveItem, which raise this
 * bag's own events instead of the shared ones per kind.
 */
#include "data/bags/FriendlistFriendsBag.h"

#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/GameData.h"

using User = FriendlistFriendsBag::User;
using Status = FriendlistUserInformation::FRIEND_STATUS;

// The request bags also listen for a new friendship, since that ends the request they hold.
static std::vector<std::string_view> TramasOf(Status status) {
    switch (status) {
    case Status::FRIEND:
        return {"friendlistNewFriend", "friendlistDeleteFriend"};
    case Status::SEND:
        return {"friendlistAddFriendSent", "friendlistCancelRequest", "friendlistNewFriend"};
    case Status::RECEIVE:
        return {"friendlistAddFriendReceived", "friendlistCancelRequest", "friendlistNewFriend"};
    case Status::NOT_FRIEND:
        break;
    }
    return {};
}

FriendlistFriendsBag::FriendlistFriendsBag(FRIEND_STATUS bagStatus)
    : TypedBag(ItemType::FRIENDS, "FriendlistFriendsBag", TramasOf(bagStatus)),
      bagStatus(bagStatus) {}

void FriendlistFriendsBag::RaiseAdd(const std::shared_ptr<AbstractBagItem>& item) {
    OnAddFriendToBag.Invoke(Cast(item));
}

void FriendlistFriendsBag::RaiseRemove(const std::shared_ptr<AbstractBagItem>& item) {
    OnRemoveFriendFromBag.Invoke(Cast(item));
}

User FriendlistFriendsBag::FindUserByUserName(std::string_view userNameToFind) const {
    for (const auto& item : items()) {
        User user = Cast(item);
        if (Qelm_Utils::CleanStringFromSpecialCharacters(user->userName) == userNameToFind)
            return user;
    }
    return nullptr;
}

static bool IsOwn(const User& user) {
    return user && IsPlayer(user->userId);
}

void FriendlistFriendsBag::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* change = trama.As<IncomingFriendlistChange>();
    if (!change) return;
    const User& send = change->userInformationSend;
    const User& received = change->userInformationReceived;

    const std::string_view id = trama.TramaID();
    const bool isNewFriend = id == "friendlistNewFriend";

    // Of the two players, the one whom this bag lists.
    User other = bagStatus == Status::SEND ? received : send;
    if (bagStatus == Status::FRIEND || isNewFriend) {
        // Equal answers mean that neither user is the player, or both are; a missing user counts
        // as not own. If the player asked, send is own and the friend is received.
        if (IsOwn(send) == IsOwn(received)) return; // not about this player
        other = IsOwn(send) ? received : send;
    }
    // Also stops a push that lacks the user this bag needs.
    if (!other || IsOwn(other)) return;

    if (isNewFriend && bagStatus != Status::FRIEND) {
        // Both request bags get this push, though the request may be in only one. Looking first
        // avoids the error that RemoveItem logs for an unknown key.
        if (GetItemById(other->getIdForHashTable())) RemoveItem(other); // no longer a request
    } else if (id == "friendlistDeleteFriend" || id == "friendlistCancelRequest") {
        RemoveItem(other);
    } else {
        AddItem(other);
    }
}
