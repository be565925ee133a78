/*
 * Loads the real room scene on an in-memory store and the offline server, and lets a test advance
 * time in fixed frames. The constructor prepares the store, the game data and the connection, and
 * then signs the player in. Enter puts the wanted room into GameData before it loads the scene,
 * and Step drives the loading to its end. After that the room is reached through the CurrentRoom
 * singleton.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "data/GameData.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/scene/SceneFile.h"
#include "offline/LocalMultiuser.h"
#include "protocol/avatar/Skin.h"
#include "protocol/connection/Login.h"
#include "rooms/Catalogs.h"
#include "rooms/scene/CameraSystem.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSceneManager.h"
#include "support/LogCapture.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

// A player who has signed in to the offline server, on the way into a room of the real scene.
class RoomSceneTest : public testing::Test {
protected:
    static constexpr float Frame = 1 / 30.0f;

    // The members are built before this body runs, so the world and the log capture exist by the
    // time the player signs in.
    RoomSceneTest() {
        Qelm_PersistentDataManager::OpenInMemory();
        GameData::ReInitialize();
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
        SignIn();
    }

    static void SignIn() {
        ReadCatalogs();
        Qelm_Multiuser::Instance().Send(OutputGetSkin());
        Qelm_Multiuser::Instance().Send(OutputLoginSmartfox());
    }

    void Step(float seconds) {
        for (float passed = 0; passed < seconds; passed += Frame) {
            // Assets are waited for before each frame, so the result doesn't depend on how fast
            // they load.
            world.System<engine::Assets>().Wait();
            world.Step(Frame);
        }
    }

    // Enters a room of that type and waits until it can be used. All other scenes are empty.
    void Enter(int roomType, int typeScene = TypeScene::PrivateRoom,
               const char* roomIdInstance = "room") {
        // The signed-in player is entered as the owner, which is what lets him build there.
        GameData::SetRoomInformation({.roomType = roomType,
                                      .userId = GameData::userInformation().userId,
                                      .roomIdInstance = roomIdInstance,
                                      .typeScene = typeScene});
        world.SetSceneBuilder([](engine::World& world, const std::string& name) {
            if (name == "RoomScene") engine::BuildSceneFromFile(world, name);
        });
        world.LoadScene("RoomScene");
        Step(3);
    }
    // Call it just while a room is loaded: the instance is null once the player is back at the
    // hub.
    static CurrentRoom& room() { return *CurrentRoom::Instance(); }

    engine::World world;
    LogCapture log;
};
