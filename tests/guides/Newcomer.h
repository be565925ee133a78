/*
 * Signs a new player up in a world inside the process, then drives the client with simulated
 * touches, text and keys. The constructor registers him, changes his tutorial state on the server
 * and restarts, so that the client meets that state on signing in. Time passes only through Play,
 * which the other helpers call after what they do. DoWhatIsSaid looks for a message's button first
 * and leaves the rest to DoWhatTheHandShows.
 */
#pragma once

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/TextEntry.h"
#include "guides/OwnWorld.h"
#include "rooms/scene/CurrentRoom.h"
#include "startup/Fixture.h"

// A new player in a world of his own. He does what the hand shows, and nothing else.
class Newcomer : public StartUpTest {
protected:
    explicit Newcomer(const OnboardingStatus& tutorial) {
        GameSettings::SetOwnFile({});
        Launch();
        Register();
        // OwnWorld finds its player by the name that Register types in, so this can't come
        // earlier.
        own.SetTutorial(tutorial);
        Restart();
    }

    // Simulates a restart of the program: the world and the account are still there.
    void Restart() {
        // The process goes on, so what is kept in statics has to be reset by hand before Launch.
        UI_ZaredoZadedScreen::ResetFirstTime();
        GameData::ReInitialize();
        NewZaredoZadedManager::SetStateAuthFlow(NewZaredoZadedManager::STATE_AUTH_FLOW::FIRST_TIME);
        Launch();
        PlayUntil([&] { return HasArrived(); });
        Play(1);
    }

    void Play(float seconds) {
        // Rounds up to whole frames: Play(Frame) makes one step, Play(0) none.
        for (float passed = 0; passed < seconds; passed += Frame) {
            world.System<engine::Assets>().Wait();
            world.Step(Frame);
        }
    }
    template<class Condition>
    bool PlayUntil(Condition condition, float seconds = 40) {
        for (float passed = 0; passed < seconds && !condition(); passed += Frame) {
            Play(Frame);
        }
        // Asked once more, so the last frame counts too. A condition that acts therefore acts
        // again after it has first come true.
        return condition();
    }

    bool IsShown(std::string_view object) const {
        const engine::SceneObject* found = world.Find(object);
        return found && found->isActive();
    }
    engine::Vec2 At(std::string_view object) const {
        return In<engine::RectTransform>(object)->ScreenRect().Center();
    }
    // Each phase gets a frame of its own, so a press and its release never fall into the same one.
    void Touch(engine::Touch::Phase phase, engine::Vec2 place) {
        world.System<engine::Input>().FeedTouch(0, phase, place);
        Play(Frame);
    }
    void TapAt(engine::Vec2 place) {
        Touch(engine::Touch::Phase::Began, place);
        Touch(engine::Touch::Phase::Ended, place);
    }
    void DoWhatTheHandShows() {
        using Phase = engine::Touch::Phase;
        auto& input = world.System<engine::Input>();
        if (input.textPlace()) {
            input.FeedText("Hello");
            input.FeedKey(engine::Key::Enter);
        } else if (IsShown("hand/tip")) {
            const engine::Vec2 from = At("hand/tip"),
                               to = IsShown("hand/end") ? At("hand/end") : from;
            Touch(Phase::Began, from);
            // Ten moves, each a tenth of the way: from x = 100 to 300 they touch 120, 140 and so
            // on to 300. The bound of 1.05 leaves room for rounding in the sum. Without an end
            // mark it is a plain tap.
            for (float part = 0.1f; from != to && part < 1.05f; part += 0.1f) {
                Touch(Phase::Moved, from + (to - from) * part);
            }
            Touch(Phase::Ended, to);
        }
        Play(0.7f);
    }

    // Presses the button of a message, else follows the hand. False: there was neither.
    bool DoWhatIsSaid() {
        for (const char* button : {"PlayedAdvert/safe/_btnClose", "_btnClaim", "_btnNext",
                                   "_btnCloseCenter", "_btnDiscard", "_btnReconnect"}) {
            if (!IsShown(button)) continue;
            TapAt(At(button));
            Play(0.7f);
            return true;
        }
        if (UI_SystemManager::Instance().IsElementOpen(UI_ElementType::REWARD_PANEL_AURA)) {
            TapAt({640, 360}); // a gift box
        }
        // Asked before the deed, which may make the hand or the text field vanish.
        const bool isLed = IsShown("hand/tip") || world.System<engine::Input>().textPlace();
        DoWhatTheHandShows();
        return isLed;
    }

    // Built before the constructor's body runs, so the first Launch already connects to this
    // world.
    OwnWorld own;

private:
    bool HasArrived() const { // in the hub, or where the tutorial begins
        const CurrentRoom* room = CurrentRoom::Instance();
        return room ? room->isReady
                    : IsAt(ZaredoZadedScreenType::ZAREDO_ZADED) &&
                          router()->currentScreen()->isOpen();
    }

    // A method of its own because ASSERT_TRUE returns on failure, which a constructor doesn't
    // allow.
    void Register() {
        using enum ZaredoZadedScreenType;
        const auto isOpen = [this](ZaredoZadedScreenType screen) {
            return IsAt(screen) && router()->currentScreen()->isOpen();
        };
        ASSERT_TRUE(PlayUntil([&] { return isOpen(LOGIN); }));
        Tap("_btnPlay");
        ASSERT_TRUE(PlayUntil([&] { return isOpen(REGISTER); }));
        Play(0.1f);
        In<engine::TextEntry>("_inputField")->SetText("Ana");
        Tap("_btnRegister");
        ASSERT_TRUE(PlayUntil([&] { return isOpen(CREATE_SKIN) && !IsSeen("_blockerUI"); }));
        Tap("_btnConfirm");
        ASSERT_TRUE(PlayUntil([&] { return HasArrived(); }));
    }
};
