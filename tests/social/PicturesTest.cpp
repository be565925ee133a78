/*
 * Draws the friends' screens in every screen shape, to be looked at; nothing about their look is
 * checked. Each round fills the bags, enters the room anew and then walks through the notice, the
 * profile, the drawer and the search, taking a picture at each stop. Without the variable the test
 * is skipped.
 */
#include "social/Fixture.h"

#include "data/avatars/RandomSkin.h"
#include "engine/core/Random.h"

#include <cstdlib>
#include <filesystem>

using namespace engine;

// SOCIAL_PICTURES=folder draws friends and strangers into that folder.
TEST_F(SocialTest, Pictures) {
    const char* folder = std::getenv("SOCIAL_PICTURES");
    if (!folder) GTEST_SKIP();
    TestDevice();
    std::filesystem::create_directories(folder);
    // With the same seed the same clothes are drawn, so pictures of two runs can be compared.
    SeedRandom(3);
    // Takes a shared pointer or a plain one. The skin is set on the user it points to, and the
    // pointer is handed back for use in place.
    const auto dressed = [](auto user) {
        (*user).skin = GetRandomSkin(true, {}, RandomSkinColor::DEFAULT);
        return user;
    };

    for (const ScreenShape& shape : ScreenShapes) {
        shape.Apply(world);
        // Filled again for each shape, because the round before has sent a request to the
        // stranger.
        GameData::friendsBag().Initialize(
            {dressed(Player("Ben")), dressed(Online("Lotta", "Forest_1")),
             dressed(Online("Kapitän Blaubeere", "room")), dressed(Online("Ida"))});
        GameData::friendsRequestsReceivedBag().Initialize({dressed(Player("Sternenreiter"))});
        GameData::friendsRequestsSentBag().Initialize({dressed(Player("Momo"))});
        server.players = {dressed(Player("Neuling"))};
        Enter(2);
        UserInformation other = Guest("Wolkenfängerin");
        AddGuest(*dressed(&other), 9, 4);
        // Has the same id as the friend above, so his profile shows a friendship.
        UserInformation third = Guest("Ben");
        AddGuest(*dressed(&third), 4, 6);
        Step(2);
        const auto shoot = [&](const char* name) {
            Shoot(std::string(folder) + "/" + shape.name + "_" + name + ".png");
        };

        Deliver(IncomingFriendlistChange("friendlistAddFriendReceived", dressed(Player("Marlene")),
                                         {}));
        // While the notice is still up; the three seconds after it let it go.
        Step(1.5f);
        shoot("toast");
        Step(3);

        OpenProfile(other);
        Step(2);
        shoot("profile");
        Tap("UI_FriendPanel/_btnReport");
        shoot("report");
        Tap("_btnDenyReport");
        Tap("UI_FriendPanel/_btnAddFriend");
        shoot("asked");
        Step(0.9f);
        shoot("flight");
        Step(2);
        OpenProfile(third);
        Step(1);
        shoot("friend");
        Tap("UI_FriendPanel/_btnClose");

        Tap("openChatBtn");
        Step(1);
        Tap("tabFriends");
        Step(3);
        shoot("friends");
        TapIn("UI_FriendlistManager", "_btnDecline");
        Step(0.5f);
        shoot("decline");
        Tap("UI_FriendlistConfirmationPanel/_btnClose");
        Tap("tabFind");
        Step(0.5f);
        shoot("find");
        Tap("UI_FindUserManager/_inputField");
        world.System<Input>().FeedText("Neuling");
        Tap("_btnFind");
        Step(1);
        shoot("found");
        // Leaves the drawer closed, as the next round expects it.
        Tap("UI_OpenChatPanel/_btnClose");
        Step(1);
    }
}
