/*
 * Drives the player's tasks with messages handed to Deliver as if the server had sent them, and
 * checks when a task counts as done, in what order prize and experience follow, and how a task is
 * exchanged. EnterWith fills the global task bag and then enters the room. The first test leaves
 * that bag empty and makes a watcher of its own for each row; the others read the outcome from the
 * task, the user's data and the interface. Requests for experience are counted in asked, through
 * the fixture's own subscription.
 */
#include "rooms/hud/Fixture.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/TaskBag.h"
#include "engine/ui/Button.h"
#include "protocol/Deliver.h"
#include "protocol/avatar/Actions.h"
#include "protocol/bags/BagDownloads.h"
#include "protocol/room/ObjectEdits.h"
#include "protocol/room/RoomHearts.h"
#include "protocol/store/Purchases.h"
#include "protocol/tasks/Tasks.h"
#include "protocol/user/Prizes.h"
#include "tasks/AbstractTaskController.h"

#include <functional>

// A player at home who has finished the tutorial, so his tasks are active. The built-in server
// confirms what he has done at once.
class TasksTest : public RoomHudTest, public engine::Trackable, public ISendTramaCallback {
protected:
    // Task dereferences what the task catalog returns, so the catalog is filled here, before a
    // test can make one. The subscription names the id of OutputAddExperience, so asked counts
    // those requests.
    TasksTest() {
        OnboardingStatus& status = GameData::userInformation().onboardingStatus;
        status.tutorialVersion =
            OnboardingStatus::TUTORIAL_VERSION::SHORT_CONTEXT_THEN_TUTORIAL_MISSION;
        status.tutorialStatus = OnboardingStatus::TUTORIAL_STATUS::TUTORIAL_MISSIONS_COMPLETE;
        EXPECT_TRUE(GameData::taskCatalog().Initialize(LocalCatalog::GetCatalogTasks()));
        Qelm_Multiuser::Instance().SuscribeSendTrama(this, OutputAddExperience::Id);
    }
    void SendTramaCallback(const Qelm_AbstractTrama&) override { ++asked; }

    // The 900 is the time that later stamps are measured against: for task 4 a chair of 901 counts
    // and one of 900 doesn't, while tasks 100 and 113 accept even a chair of 1. The type must be
    // in the catalog.
    static std::shared_ptr<TaskBagItem> Task(int type, int parameter = 0) {
        auto task = std::make_shared<TaskBagItem>(*GameData::taskCatalog().GetItem(type),
                                                  "t" + std::to_string(type), 900);
        task->parameterId = parameter;
        task->rellorable = true;
        return task;
    }
    // The bag is filled and marked ready before Enter, so the room finds the tasks there from its
    // start.
    void EnterWith(BagItems tasks) {
        GameData::taskBag().Initialize(std::move(tasks));
        GameData::taskBag().ready = true;
        Enter(0);
    }

    // Adds a chair and takes it away again, so the next call finds the same cell free. The id is
    // made from the time, which keeps chairs of different times apart: 901 gives chair901.
    static void Place(std::int64_t when, bool addExperience = false) {
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName("Chair_j");
        RoomObjectData chair = RoomObjectData::OfNewObject(row, row.materialInstance);
        chair.idInstance = "chair" + std::to_string(when);
        chair.position = {6, 6, 2};
        chair.timeStamp = when;
        chair.addExperience = addExperience;
        Deliver(IncomingAddObject({chair.idInstance, chair}));
        Deliver(IncomingRemoveObject({chair.idInstance, row.idItem}));
    }

    int asked = 0;
};

TEST_F(TasksTest, AreDoneByWhatTheySayAndByNothingElse) {
    // An empty bag keeps tasks of the room itself from answering the same messages.
    EnterWith({});
    const std::string me = GameData::userInformation().userId;
    constexpr int Chairs = 6, Beds = 8;
    ColorCatalogItem& color = *GameData::colorCatalog().GetItemByIndex(0);
    // The bag is replaced by one colour with the given time of purchase, and the message names
    // that colour. Against the task's 900, a purchase at 901 counts and one at 899 doesn't.
    const auto paint = [&color](std::int64_t boughtAt) {
        GameData::colorBag().Initialize({std::make_shared<ColorBagItem>(color, false, boughtAt)});
        Deliver(IncomingChangeColorObject({"chair", 0, color.idItem}));
    };
    struct Case {
        int type, parameter;
        std::function<void()> act;
        int reports;
    };
    const Case cases[] = {
        {4, Chairs, [] { Place(901); }, 1},
        {4, Chairs, [] { Place(900); }, 0}, // he had placed it before
        {4, Beds, [] { Place(901); }, 0},
        {100, 0, [] { Place(1); }, 1},
        {113, 0, [] { Place(1); }, 1},
        {5, 0, [&] { paint(901); }, 1},
        {5, 0, [&] { paint(899); }, 0},
        {103, 0, [] { Deliver(IncomingGeneralTrama(OutputCatalogBuyItem::Id, 0)); }, 1},
        {103, 0, [] { Deliver(IncomingGeneralTrama(OutputCatalogBuyItem::Id, 2)); }, 0},
        {109, 0,
         [&] {
             Deliver(IncomingUserSetEmoji({me, 1}));
         },
         1},
        {109, 0,
         [] {
             Deliver(IncomingUserSetEmoji({"another", 1}));
         },
         0},
        {13, 0,
         [&] {
             Deliver(IncomingUserSetEmoji({me, 1}));
         },
         0}, // this task must be done at a neighbour's
        {111, 0,
         [&] {
             Deliver(IncomingUserOpenChat({me, "hi"}));
         },
         1},
        {112, 0,
         [&] {
             Deliver(IncomingRoomHeartModify({me, 3, false}));
         },
         0}, // the heart is taken back
    };
    for (const Case& each : cases) {
        // The distance from the first row is the row's index, so a failure tells which case it
        // was.
        SCOPED_TRACE(&each - cases);
        int reports = 0;
        const auto count = [&reports](const std::shared_ptr<TaskBagItem>&) { ++reports; };
        const auto watcher =
            AbstractTaskController::GetFactory(Task(each.type, each.parameter), {this, count});
        ASSERT_TRUE(watcher);
        each.act();
        EXPECT_EQ(reports, each.reports);
    }
}

TEST_F(TasksTest, GivesThePrizeFirstAndThenTheExperience) {
    const auto task = Task(4, 6);
    EnterWith({task});
    // Read before the chair is placed, since the prize is added during that call, without a step
    // of time.
    const int silver = GameData::userInformation().silverCoins;
    Place(901, true);
    EXPECT_TRUE(task->complete);
    EXPECT_NE(GameData::userInformation().silverCoins, silver) << "whoever leaves now has it";
    EXPECT_FALSE(IsShown("ImgMark"));
    // Five seconds are enough for the panel to open. The request for experience is held back while
    // it is open.
    Step(5);
    ASSERT_TRUE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::REWARD_PANEL_AURA));
    EXPECT_EQ(asked, 0);
    Tap("UI_RewardPanelAuraManager/_fadePanel");
    Step(5);
    EXPECT_FALSE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::REWARD_PANEL_AURA));
    Step(2.5f);
    EXPECT_EQ(asked, 1);
    // No task is left to finish, so the request goes out within the call: asked rises from 1 to 2
    // without a step.
    Place(902, true);
    EXPECT_EQ(asked, 2) << "nothing to wait for";

    const auto tomorrows = Task(100);
    // A new bag arrives while he is still in the room. The mark returns, and the chair of 903
    // completes the new task without entering again.
    Deliver(IncomingGetBagTasks({{{tomorrows}}}));
    EXPECT_TRUE(IsShown("ImgMark"));
    Step(0.1f);
    Place(903);
    EXPECT_TRUE(tomorrows->complete) << "who is at home at midnight";
}

TEST_F(TasksTest, AreExchangedWhereTheyStand) {
    EnterWith({Task(4, 6), Task(5), Task(7)});
    UI_SystemManager::Instance().Open(UI_ElementType::TASK_PANEL);
    Step(1.5f);
    auto& list = Object("UI_TaskManager/_content");
    // Looks the card up by its place on each call, so after the exchange it reads whichever card
    // stands there now.
    const auto text = [&list](std::size_t card) {
        return list.children()[card]
            ->FindBelow("_txtTaskToDo")
            ->GetComponent<engine::Label>()
            ->shownText();
    };
    const std::string first = text(0), second = text(1), third = text(2);
    // The middle card is exchanged, so the neighbours on both sides show that the order is kept.
    list.children()[1]->FindBelow("_btnRellorable")->GetComponent<engine::Button>()->Click();
    Step(1);
    EXPECT_EQ(text(0), first);
    EXPECT_NE(text(1), second);
    EXPECT_EQ(text(2), third);
    EXPECT_EQ(GameData::taskBag().GetItemByIndex(1)->objCat->idItem, 0);
    EXPECT_FALSE(IsShown("_txtComeTomorrow"));

    const int bed = GameData::objectCatalog().GetItemByPrefabName("Bed_a")->idItem;
    // Crafting a bed completes task 0, so the new task is watched from the exchange on, without
    // entering the room anew.
    Deliver(IncomingCraftItem(MadeItem{{ItemType::OBJECT, bed}}));
    EXPECT_TRUE(GameData::taskBag().GetItemByIndex(1)->complete) << "the new task can be done";
}
