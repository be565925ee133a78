/*
 * Opens every panel of the loaded scene that has an X, and closes it once by the X and once by the
 * back key. The tests only bring the player to the right place, the hub or a room, and leave the
 * rest to CloseEach.
 */
#include "guides/Newcomer.h"

#include "engine/core/Enum.h"
#include "engine/ui/Interface.h"
#include "tutorials/TutorialMissionGoManager.h"

// Nobody may be stuck in a panel: its X, if he can see one, closes it, and so does the back key.
class PanelsTest : public Newcomer {
protected:
    PanelsTest() : Newcomer(OnboardingStatus{}) {}

    // Null: the player sees none.
    engine::SceneObject* FindX(const Qelm_UI_AbstractElement& panel) {
        // Being active isn't enough: a button of which no part is visible counts as none.
        engine::SceneObject* button = panel.object().FindBelow("_btnClose");
        const auto place = button && button->isActive()
                               ? world.System<engine::Interface>().VisiblePart(*button)
                               : std::nullopt;
        return place ? button : nullptr;
    }

    // Opens and closes every panel of the scene that has an X.
    void CloseEach() {
        // Gathered before the first one opens, so that nothing changes the tree while it is
        // walked.
        std::vector<engine::Ref<Qelm_UI_AbstractElement>> panels;
        for (const auto& root : world.roots()) {
            Collect(*root, panels);
        }
        for (const auto& panel : panels) {
            SCOPED_TRACE(engine::EnumName(panel->elementType()));
            for (const bool byKey : {false, true}) {
                panel->Open();
                Play(1.5f);
                const engine::SceneObject* x = panel->isOpen() ? FindX(*panel) : nullptr;
                // A panel that didn't open, or shows no X, is passed over without a failure.
                if (!x) break;
                if (byKey) {
                    world.System<engine::Input>().FeedKey(engine::Key::Back);
                } else {
                    TapAt(x->GetComponent<engine::RectTransform>()->ScreenRect().Center());
                }
                Play(1);
                EXPECT_FALSE(panel->isOpen()) << (byKey ? "by the back key" : "by its X");
            }
            // One left open could cover the next panel and spoil its check.
            if (panel->isOpen()) panel->Close();
            Play(0.5f);
        }
    }

    static void Collect(engine::SceneObject& object, auto& panels) {
        if (!object.activeSelf()) return; // a hidden page of a panel
        auto* panel = object.GetComponent<Qelm_UI_AbstractElement>();
        // Screens are left out. Without a panel the cast gives null, and the test below stops at
        // that.
        const bool isScreen = dynamic_cast<UI_AbstractZaredoZadedScreen*>(panel);
        if (panel && !isScreen && object.FindBelow("_btnClose")) panels.push_back(panel);
        for (const auto& child : object.children()) {
            Collect(*child, panels);
        }
    }
};

TEST_F(PanelsTest, OfTheHubCloseByTheirXAndByTheBackKey) {
    CloseEach();
}

TEST_F(PanelsTest, OfRoomsCloseByTheirXAndByTheBackKey) {
    TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::GO_HOME);
    // The condition itself follows the hand, 0.7 seconds a turn. PlayUntil doesn't count that
    // time, so its limit bounds the number of turns rather than the seconds played.
    ASSERT_TRUE(PlayUntil([this] {
        DoWhatTheHandShows();
        return CurrentRoom::Instance() && CurrentRoom::Instance()->isReady;
    }));
    TutorialMissionGoManager::StopMission();
    CloseEach();
}
