/*
 * Gives each start-up test a game that seems freshly installed, and the means to play it. The
 * constructor resets the state that outlives a test, Launch loads the first scene, and Step or
 * StepUntil let the game's time pass. Tests then find objects by name through In, which Tap,
 * TextOf and the router build on. Nothing moves between two calls unless a frame is stepped.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "business/FirebaseInitialize.h"
#include "business/GameSettings.h"
#include "data/GameData.h"
#include "engine/assets/Assets.h"
#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "outside/games/UI_GameRoomRankingPanel.h"
#include "services/cloud/LocalCloud.h"
#include "startup/NewZaredoZadedManager.h"
#include "startup/UI_ZaredoZadedScreen.h"
#include "support/LogCapture.h"

#include <gtest/gtest.h>

// A process of the game from its launch on: the real scenes, stepped without a picture, on cloud
// services that a test can let fail.
class StartUpTest : public testing::Test {
protected:
    StartUpTest() {
        Qelm_PersistentDataManager::OpenInMemory();
        Qelm_PersistentDataManager::SaveString("currentLanguage", "EN");
        Qelm_Language::SetCurrentLanguage("EN"); // another test may have left its own
        auto made = std::make_unique<services::LocalCloud>();
        // The pointer is taken before the move, since Install receives the ownership. Tests use it
        // to order failures.
        cloud = made.get();
        services::Cloud::Install(std::move(made));
        // The offline server, which answers inside the call.
        GameSettings::SetOwnFile(engine::ContentPath("../tests/support/local.json"));
        FirebaseInitialize::Forget();
        GameData::ReInitialize();
        NewZaredoZadedManager::SetStateAuthFlow(NewZaredoZadedManager::STATE_AUTH_FLOW::FIRST_TIME);
        UI_ZaredoZadedScreen::ResetFirstTime();
        UI_GameRoomRankingPanel::opensNext = false;
    }

    void Launch() {
        world.LoadScene("StartScene");
        Step(0.2f);
    }

    void Step(float seconds) {
        for (float passed = 0; passed < seconds; passed += Frame) {
            // Waiting for the assets makes the result independent of loading speed. StepUntil
            // doesn't wait.
            world.System<engine::Assets>().Wait();
            world.Step(Frame);
        }
    }
    bool StepUntil(ZaredoZadedScreenType screen, float seconds) {
        // The screen is checked before each frame, so one that is already open costs no time. On
        // false, the seconds have still passed.
        for (float passed = 0; passed < seconds && !IsAt(screen); passed += Frame) {
            world.Step(Frame);
        }
        return IsAt(screen);
    }

    bool IsAt(ZaredoZadedScreenType screen) const {
        // Before Launch there is no router, and the answer is false.
        const auto* open = router() ? router()->currentScreen() : nullptr;
        return open && open->screenType() == screen;
    }
    NewZaredoZadedManager* router() const { return In<NewZaredoZadedManager>("Router"); }

    template<class T>
    T* In(std::string_view object) const {
        engine::SceneObject* found = world.Find(object);
        return found ? found->GetComponent<T>() : nullptr;
    }
    std::string TextOf(std::string_view object) const { return In<engine::Label>(object)->text(); }
    bool IsSeen(std::string_view object) const {
        const engine::SceneObject* found = world.Find(object);
        // A missing object fails the test, or else a misspelt name would satisfy
        // EXPECT_FALSE(IsSeen(...)).
        if (!found) ADD_FAILURE() << "there is no " << object;
        return found && found->isActive();
    }
    void Tap(std::string_view button) {
        // This leaves Tap only; the test that called it goes on.
        ASSERT_TRUE(IsSeen(button)) << button;
        In<engine::Button>(button)->Click();
    }

    static constexpr float Frame = 1 / 30.0f;

    services::LocalCloud* cloud;
    engine::World world;
    LogCapture log;
};
