/*
 * Plays through a room for each entry of ScreenShapes and saves a picture after every stage, for
 * someone to look at, and is skipped when no folder is given. It drives the HUD with taps, with
 * chat lines sent as the user, with server messages handed in directly and with reward animations
 * started by hand. The stages follow one another in the same room without a reset, so moving or
 * retiming one can change the pictures after it. No pixels are compared.
 */
#include "rooms/hud/Fixture.h"

#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"
#include "protocol/Deliver.h"
#include "protocol/avatar/Actions.h"
#include "protocol/dropSystem/Drops.h"
#include "protocol/room/RoomHearts.h"
#include "protocol/user/Prizes.h"
#include "protocol/user/UserStatistics.h"

#include <cstdlib>
#include <filesystem>

using namespace engine;

// HUD_PICTURES=folder draws everything into that folder.
TEST_F(RoomHudTest, Pictures) {
    const char* folder = std::getenv("HUD_PICTURES");
    if (!folder) GTEST_SKIP();
    TestDevice();
    std::filesystem::create_directories(folder);

    for (const ScreenShape& shape : ScreenShapes) {
        shape.Apply(world);
        Enter(2);
        // The shape's name leads each file name, so shapes with different names don't overwrite
        // each other's pictures.
        const std::string start = std::string(folder) + "/" + shape.name + "_";
        Shoot(start + "room.png");
        for (const char* icon : {"_iconAnimations", "_iconEmoji", "_iconChat"}) {
            Tap(icon);
            Step(0.7f);
            Shoot(start + icon + ".png");
        }
        Tap("phrase3");
        Step(0.7f);
        Shoot(start + "phrase.png");
        Tap("_iconChat");
        for (const char* line :
             {"Hallo!", "Schau mal", "Noch eine Zeile, die lang ist, damit sie umbricht."})
            Qelm_Multiuser::Instance().Send(
                OutputUserOpenChat({.idUser = "1", .chatMessage = line}));
        Qelm_Multiuser::Instance().Send(OutputUserOpenChat(
            {.idUser = "1",
             .chatMessage = "Ist <b>das</b> nicht ein schöner Tag? Kommt doch alle zu mir!"}));
        Step(0.7f);
        Shoot(start + "line.png");
        Deliver(IncomingUserSetEmoji({"1", 2}));
        Deliver(IncomingRoomHeartModify({"2", 12, true}));
        Deliver(IncomingChangeAvatarStatistic({{{"1", UserStatistic::COINS, 5055, 500}}}));
        // The emoji, the heart and the coins were delivered without a step between them, so they
        // run at the same time and share one picture.
        Step(0.9f);
        Shoot(start + "emoji.png");
        Deliver(IncomingUserLevelUp({"1", 12}));
        AddedExperience added;
        added.listUserStatisticInformation = {{"1", UserStatistic::EXPERIENCE, 30},
                                              {"1", UserStatistic::LEVEL, 2}};
        Deliver(IncomingAddExperience(added));
        Step(0.9f);
        Shoot(start + "level.png");
        Step(2);
        CollectedDrop drop{.idUser = "1"};
        drop.prizeStruct.listUserStatisticInformation = {{"1", {}, 50, 20}};
        Deliver(IncomingDropItemColect(drop));
        Step(0.7f);
        Shoot(start + "coins.png");
        auto& rewards = The<UI_AnimationRewardManager>("UI_AnimationRewardManager");
        // The coins start from the middle of the screen whatever its shape: a size of 1600 by 720
        // gives 800, 360.
        rewards.StartAnimation(
            0, *rewards.GetSilverHolder(),
            {{.itemName = "UI_IconSilverCoin", .sourcePosition = shape.size / 2.0f, .amount = 5}},
            {});
        rewards.GetSilverHolder()->SetActive(true);
        Step(0.8f);
        Shoot(start + "silver.png");
        Step(3);
        rewards.ShowBagItems({{.itemName = "UI_TaskGift_0", .amount = 3}});
        Step(0.8f);
        Shoot(start + "gifts.png");
        Step(4);
        Tap("openChatBtn");
        Step(0.7f);
        Shoot(start + "history.png");
        Tap("_btnClose");
        Step(0.7f);
        Tap("iconBag");
        Step(1);
        Shoot(start + "bag.png");
    }
}
