/*
 * Carries the friend list between the game server and the friend bags. The two requests for lists
 * are answered with whole lists of users, which Friends() reads by key. Changes come one at a time
 * under several commands, and OnChange() turns them all into an IncomingFriendlistChange. Users
 * are held by shared pointers, so two small overloads write them to a message and read them back.
 */
#include "protocol/friendList/FriendList.h"

#include "protocol/Reading.h"

using services::DataObject;
using services::GameServerEvent;
using User = std::shared_ptr<FriendlistUserInformation>;

// A null user leaves the key out of the message.
static void WriteValue(DataObject& out, std::string_view key, const User& user) {
    if (user) out.PutObject(key, user->GetTrama());
}

static void ReadValue(const DataObject& in, std::string_view key, User& user) {
    user = FriendlistUserInformation::FromTrama(in.GetObject(key));
}

template<>
struct Describe<FriendPair> {
    static constexpr RecordInfo Info{"FriendPair"};
    static void Keys(auto& key, auto& r) {
        key("userInformationSend", r.userInformationSend);
        key("userInformationReceive", r.userInformationReceive);
    }
};
DEFINE_RECORD(FriendPair);

template<>
struct Describe<FriendAnswer> {
    static constexpr RecordInfo Info{"OutputFriendListRequestResponse"};
    static void Keys(auto& key, auto& r) {
        // Reuses the keys of the pair, so an answer names both players just as a request does.
        Describe<FriendPair>::Keys(key, r);
        key("friendlistResponse", r.acceptRequest);
    }
};
DEFINE_RECORD(FriendAnswer);

static BagItems Friends(const GameServerEvent& event, std::string_view key) {
    return FriendlistUserInformation::ListFromTrama(event.params->GetArray(key));
}

static void OnGetFriendList(const GameServerEvent& event) {
    Deliver(IncomingFriendListGetFriends(
        {.listFriends = Friends(event, "friendlistListFriends"),
         .listRequestsReceived = Friends(event, "friendlistRequestsReceived"),
         .listRequestsSent = Friends(event, "friendlistRequestsSent")}));
}

// The key is the same as in the full list, but the requests received and sent are not read here.
static void OnGetFriendListState(const GameServerEvent& event) {
    Deliver(IncomingFriendListGetFriendsState({Friends(event, "friendlistListFriends")}));
}

static void OnChange(const GameServerEvent& event) {
    if (event.params->GetInt("state") != 0) return;
    // These two name only the other player.
    const bool sent = event.command == "friendlistAddFriendSent";
    const bool received = event.command == "friendlistAddFriendReceived";
    // A side that the message does not name stays null. For "friendlistAddFriendSent" only receive
    // is read, for "friendlistAddFriendReceived" only send, and for "friendlistNewFriend" both.
    User send, receive;
    if (!sent) ReadValue(*event.params, "userInformationSend", send);
    if (!received) ReadValue(*event.params, "userInformationReceive", receive);
    // Five commands share this handler, so the command goes along to tell, for example, a new
    // friend from a deleted one.
    Deliver(IncomingFriendlistChange(event.command, send, receive));
}

// "friendlistAddFriend" and "friendlistRequestResponse" are registered by name alone: they have no
// reader in this table.
static const bool registeredFriendList = Commands::Add({
    {.name = "friendlistGetFriendList", .read = OnGetFriendList, .awaited = true},
    {.name = "friendlistGetFriendListState",
     .read = OnGetFriendListState,
     .awaited = true,
     .refuse = Refuse<IncomingFriendListGetFriendsState>,
     .refused = Command::Refused::Unanswered},
    {.name = "friendlistAddFriend"},
    {.name = "friendlistRequestResponse"},
    {.name = "friendlistAddFriendSent", .read = OnChange},
    {.name = "friendlistAddFriendReceived", .read = OnChange},
    {.name = "friendlistCancelRequest", .read = OnChange},
    {.name = "friendlistNewFriend", .read = OnChange},
    {.name = "friendlistDeleteFriend", .read = OnChange},
});
