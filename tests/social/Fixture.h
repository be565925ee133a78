/*
 * Gives the social tests a server that plays the other side, and a room in which the player is
 * called "Me". The server notes requests about friends and reports as text, and where there is an
 * answer it delivers it from within Send, so the bags and panels can react before the sender
 * continues. What it does not know goes on to the built-in server. The fixture installs it in its
 * constructor, before a derived class enters a room, and takes it out again at the end.
 */
#pragma once

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/ui/Button.h"
#include "protocol/Deliver.h"
#include "protocol/friendList/FriendList.h"
#include "protocol/room/RoomUsers.h"
#include "protocol/trading/Trading.h"
#include "protocol/user/GetUserInformation.h"
#include "protocol/user/Reports.h"
#include "rooms/hud/Fixture.h"
#include "support/SilentServer.h"

// The built-in server, which here also answers requests about friends and other players.
class FriendServer : public SilentServer {
public:
    using User = std::shared_ptr<FriendlistUserInformation>;

    std::vector<std::string> requests; // "COMMAND SENDER>RECEIVER"
    std::vector<User> players;         // who can be found, by the exact name

    // The pair is tested first because adding, deleting, cancelling and answering all arrive as
    // one. It is noted before it is answered, so `requests` keeps the order of sending.
    void Send(const Qelm_AbstractTrama& trama) override {
        const std::string command(trama.TramaID());
        const auto push = [](const char* id, const FriendPair& pair) {
            Deliver(IncomingFriendlistChange(id, pair.userInformationSend,
                                             pair.userInformationReceive));
        };
        if (const auto* pair = dynamic_cast<const FriendPair*>(&trama)) {
            requests.push_back(command + " " + pair->userInformationSend->userName + ">" +
                               pair->userInformationReceive->userName);
            // The sender of this answer is left empty; only the one who was asked is named.
            if (command == OutputFriendListAddFriend::Id)
                return push("friendlistAddFriendSent", {{}, pair->userInformationReceive});
            if (command == OutputFriendDeleteFriend::Id)
                return push("friendlistDeleteFriend", *pair);
            // Cancelling and answering both end here, since either way the request is over.
            // Accepting thus sends two messages, the cancelled request and then the new friend,
            // while declining sends just the first.
            push("friendlistCancelRequest", *pair);
            const auto* answer = dynamic_cast<const FriendAnswer*>(&trama);
            if (answer && answer->acceptRequest) push("friendlistNewFriend", *pair);
        } else if (const auto* name = dynamic_cast<const OutputGetUserInformation*>(&trama)) {
            const auto found = std::ranges::find(players, name->userName,
                                                 [](const User& user) { return user->userName; });
            // A name nobody bears gets the failed answer, not silence.
            if (found == players.end()) return Deliver(IncomingGetUserInformation::Failed());
            Deliver(IncomingGetUserInformation({*found}));
        } else if (const auto* report = dynamic_cast<const OutputReportUser*>(&trama)) {
            // Reports are only noted; there is no answer to them.
            requests.push_back(command + " " + report->userName + ">" + report->userNameToReport);
        } else if (command == OutputFriendListGetFriendsState::Id) {
            // Returns the player's own bag, so asking for the state changes nothing that a test
            // has put there.
            Deliver(IncomingFriendListGetFriendsState({GameData::friendsBag().items()}));
        } else {
            LocalMultiuser::Instance().Send(trama);
        }
    }
};

// The player in a room with others, whom the server has let in.
class SocialTest : public RoomHudTest {
protected:
    using User = FriendServer::User;

    // Only the name is set. The id stays what it was, so tests must read it from userInformation()
    // and not assume "Me".
    SocialTest() {
        GameData::userInformation().userName = "Me";
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
    }
    // The singleton outlives the fixture and holds a bare pointer to `server`, so it is given the
    // built-in server before that member is destroyed.
    ~SocialTest() override {
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    }

    // A player whose id is his name.
    static User Player(const std::string& name) {
        // The number is a time in milliseconds since the Unix epoch. The list test expects it in
        // its "Last seen" line, so the two change together.
        return std::make_shared<FriendlistUserInformation>(name, name, 1798034580000);
    }
    static User Online(const std::string& name, const std::string& room = "") {
        User user = Player(name);
        user->userOnline = true;
        // Without a room he is online but nowhere that could be visited.
        if (!room.empty())
            user->roomInformation = {.roomIdInstance = room, .roomName = room, .typeScene = 2};
        return user;
    }

    void AddGuest(const UserInformation& user, int gridx, int gridy) {
        EnteredUser guest;
        guest.avatarData.userInformation = user;
        guest.avatarData.gridx = gridx;
        guest.avatarData.gridy = gridy;
        guest.avatarData.gridz = 2;
        Deliver(IncomingUserEnterRoom(guest));
    }
    static UserInformation Guest(const std::string& name) {
        UserInformation user;
        user.userId = user.userName = name;
        user.level = 17;
        return user;
    }
    // Taps the first visible button of that name in the list.
    void TapIn(const char* list, std::string_view button) {
        for (auto* each : Object(list).GetComponentsBelow<engine::Button>()) {
            // Checks whether it is active, not whether it is on screen. The first match is the
            // topmost card's, which is what the tests count on.
            if (each->object().name() != button || !each->object().isActive()) continue;
            const auto at = each->GetComponent<engine::RectTransform>()->ScreenRect().Center();
            auto& input = world.System<engine::Input>();
            input.FeedTouch(0, engine::Touch::Phase::Began, at);
            Step(0.1f);
            input.FeedTouch(0, engine::Touch::Phase::Ended, at);
            return Step(0.3f);
        }
        // Throws, so that a button which is not there fails the test instead of being passed over.
        throw std::runtime_error("no button " + std::string(button));
    }
    // Opens the panel directly, so the user need not have a figure in the room.
    static void OpenProfile(const UserInformation& user) {
        UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::FRIEND_PANEL, user);
    }

    FriendServer server;
};
