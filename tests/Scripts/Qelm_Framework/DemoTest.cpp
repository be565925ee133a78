/*
 * Runs a demo scene with a row, a column, a grid, message panels and flying rewards, and works it
 * as a player would. Tests feed touches or the wheel into the input, let frames pass, and then
 * read which items the lists show or what the scene contains. The lists hold plain numbers, each
 * equal to its own position, so a gap, a repeat or a wrong order shows at once. Begin must come
 * first, since the helpers look objects up by name in the scene that it builds.
 */
#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "Scripts/Qelm_Framework/UI_AdminPanel.h"
#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/assets/Assets.h"
#include "engine/core/ContentPath.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "support/LogCapture.h"
#include "support/Pictures.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <functional>

using namespace engine;
using Messages = UI_MsgPanelManager;

// A card for one number. The base class takes the item and the callback, and the label counts from
// one: item 0 reads "Nr. 1".
class DemoCard : public Qelm_UI_AbstractCardController<int> {
public:
    void Fields(FieldList& f) override {
        Qelm_UI_Card::Fields(f);
        f("_text", _text);
    }
    void SetUpCard(const int& item, CardCallback callback) override {
        Qelm_UI_AbstractCardController::SetUpCard(item, std::move(callback));
        _text->SetText("Nr. " + std::to_string(item + 1));
    }

private:
    Ref<Label> _text;
};
ENGINE_COMPONENT(DemoCard);

struct DemoCardPool : Qelm_GenericObjectPool<DemoCard> {
    DemoCardPool() : Qelm_GenericObjectPool(12) {}
};
ENGINE_COMPONENT(DemoCardPool);

// One class for the row, the column and the grid, which differ by what the scene file sets. A test
// changes the amount and then calls ShowObjects or RefreshObjects, as the items are only made when
// the list asks for them.
class DemoList : public Qelm_UI_AbstractUIElementWithScroll<DemoCard> {
public:
    void Fields(FieldList& f) override {
        Qelm_UI_AbstractUIElementWithScroll::Fields(f);
        f("_type", _type);
    }
    UI_ElementType elementType() const override { return _type; }
    bool ForceClose() const override { return true; }
    using Qelm_UI_ScrollList::FadeInCards;
    using Qelm_UI_ScrollList::RefreshObjects;

    int amount = 200;
    // Stays -1 until a card is chosen, so a test can tell a scroll from a tap.
    int chosen = -1;
    // Gives the items in the order of the cards, which the tests compare with the order of the
    // numbers.
    std::vector<int> Shown() const {
        std::vector<int> items;
        for (const Card& card : cards()) {
            items.push_back(card.itemData());
        }
        return items;
    }

protected:
    void OnOpen() override { ShowObjects(); }
    std::vector<int> GetListElements() override {
        std::vector<int> items(amount);
        for (int i = 0; i < amount; ++i) {
            items[i] = i;
        }
        return items;
    }
    Pool& cardPool() override { return *GetComponent<DemoCardPool>(); }
    void MouseUpElement(const int& item, Card&) override { chosen = item; }

private:
    UI_ElementType _type = UI_ElementType::NONE;
};
ENGINE_COMPONENT(DemoList);

namespace {

class Demo : public testing::Test {
protected:
    void Begin(Vec2 screen = {1280, 720}) {
        // The size is set before the scene is built, so that the layout starts out with it.
        world.System<Screen>().SetSize(screen);
        BuildSceneFromFile(world, "../../tests/demo/Framework");
        Run(0.5f);
    }
    // Runs whole frames and rounds up: 0.03 seconds are one frame.
    void Run(float seconds) {
        for (float at = 0; at < seconds; at += 1 / 30.0f) {
            world.Step(1 / 30.0f);
        }
    }
    void Tap(const char* name) {
        TapAt(world.Find(name)->GetComponent<RectTransform>()->ScreenRect().Center());
    }
    void TapAt(Vec2 at) {
        input.FeedTouch(0, Touch::Phase::Began, at);
        // Lets frames pass between down and up, so that the tap isn't over before a frame has seen
        // it.
        Run(0.1f);
        input.FeedTouch(0, Touch::Phase::Ended, at);
        Run(0.5f);
    }
    // A quick stroke over the list's middle.
    void Drag(const DemoList& list, Vec2 by) {
        constexpr int Frames = 6;
        const auto* window = list.object().FindBelow("_viewPort")->GetComponent<RectTransform>();
        // Starts half a stroke before the middle and ends half a stroke after it. For {0, 400} the
        // finger goes from 200 below the middle to 200 above, in six moves of about 67.
        const Vec2 from = window->ScreenRect().Center() - by * 0.5f;
        input.FeedTouch(0, Touch::Phase::Began, from);
        world.Step(1 / 30.0f);
        for (int i = 1; i <= Frames; ++i) {
            input.FeedTouch(0, Touch::Phase::Moved, from + by * (float(i) / Frames));
            world.Step(1 / 30.0f);
        }
        input.FeedTouch(0, Touch::Phase::Ended, from + by);
        // Time for the list to come to rest before a test reads it.
        Run(0.5f);
    }
    void Shoot(const std::string& file) {
        // Pictures may still be loading, and the shot should show them.
        world.System<Assets>().Wait();
        Run(0.1f);
        SavePicture(world, file);
    }
    DemoList& List(const char* name) { return *world.Find(name)->GetComponent<DemoList>(); }

    // Must stay above the input, whose reference is taken from the world when the fixture is
    // built.
    World world;
    Input& input = world.System<Input>();
};

} // namespace

TEST_F(Demo, TheWheelReachesTheLastItemToo) {
    Begin();
    Tap("tabColumn");
    DemoList& list = List("DemoColumn");
    const auto* window = list.object().FindBelow("_viewPort")->GetComponent<RectTransform>();
    // The wheel has no position of its own, so the pointer is first put over the list.
    input.FeedHover(window->ScreenRect().Center());
    // Ends as soon as item 199, the last of 200, is shown. The limit of 300 turns makes a stuck
    // list fail instead of running forever.
    for (int turns = 0; turns < 300 && list.Shown().back() != 199; ++turns) {
        input.FeedWheel(-3);
        Run(0.3f);
    }
    EXPECT_EQ(list.Shown().back(), 199);
}

// Every item passes by, in order, on a few cards that take turns. Each card ends up opaque, even if
// it was reused while it was still fading in.
TEST_F(Demo, AListScrollsToItsEndAndBack) {
    LogCapture log;
    Begin();
    // The stroke leads towards the end of the list, and its negative leads back. The last number
    // is how many cards may be in use at once.
    struct Case {
        const char *tab, *list;
        Vec2 stroke;
        std::size_t cards;
    };
    for (const Case& c : {Case{"tabRow", "DemoRow", {-500, 0}, 12},
                          {"tabColumn", "DemoColumn", {0, 400}, 12},
                          {"tabGrid", "DemoGrid", {0, 400}, 24}}) {
        SCOPED_TRACE(c.list);
        Tap(c.tab);
        DemoList& list = List(c.list);
        // The fade is begun right before the scrolling, so cards are reused while it runs.
        list.FadeInCards(1, 0.5f);
        for (const float direction : {1.0f, -1.0f}) {
            for (int strokes = 0; strokes < 200; ++strokes) {
                Drag(list, c.stroke * direction);
                const std::vector<int> shown = list.Shown();
                ASSERT_LE(shown.size(), c.cards);
                for (std::size_t i = 1; i < shown.size(); ++i) {
                    // Neighbours must differ by exactly one, which rules out gaps, repeats and
                    // swapped cards after each stroke.
                    ASSERT_EQ(shown[i], shown[i - 1] + 1);
                }
                // Reaching the end in the current direction finishes the pass. If 200 strokes
                // aren't enough, the check below fails.
                if (shown.back() == 199 && direction > 0) break;
                if (shown.front() == 0 && direction < 0) break;
            }
            EXPECT_EQ(direction > 0 ? list.Shown().back() : list.Shown().front(),
                      direction > 0 ? 199 : 0);
            for (const DemoCard& card : list.cards()) {
                EXPECT_EQ(card.GetComponent<OpacityGroup>()->opacity(), 1) << card.itemData();
            }
        }
        EXPECT_EQ(list.Shown().size(), c.cards);
        EXPECT_EQ(list.chosen, -1) << "scrolling chooses nothing";
    }
}

// On a slow phone the finger moves and lifts between two frames.
TEST_F(Demo, AFlickChoosesNothing) {
    Begin();
    Tap("tabColumn");
    const DemoList& column = List("DemoColumn");
    const auto* card = column.GetCardByIndex(3)->GetComponent<RectTransform>();
    // One and a half card heights, so the finger lifts well away from the card on which it came
    // down.
    const Vec2 from = card->ScreenRect().Center(), to = from + Vec2(0, 1.5f * card->Height());
    input.FeedTouch(0, Touch::Phase::Began, from);
    Run(0.03f);
    // Both events are fed without a frame between them, so the list gets to see the move and the
    // lift together.
    input.FeedTouch(0, Touch::Phase::Moved, to);
    input.FeedTouch(0, Touch::Phase::Ended, to);
    Run(0.5f);
    EXPECT_EQ(column.chosen, -1);
}

TEST_F(Demo, AListFollowsItsOwnFinger) {
    Begin();
    Tap("tabRow");
    DemoList& row = List("DemoRow");
    // Reads how far the content is shifted, which shows a scroll more finely than the numbers on
    // the cards.
    const auto place = [&] {
        return row.object()
            .FindBelow("_content")
            ->GetComponent<RectTransform>()
            ->anchoredPosition()
            .x;
    };
    const Vec2 at =
        row.object().FindBelow("_viewPort")->GetComponent<RectTransform>()->ScreenRect().Center();
    input.FeedTouch(0, Touch::Phase::Began, at);
    Run(0.1f);
    const float before = place();
    // A second finger comes, moves 395 to the right and lifts while the first one rests on the
    // list. The content may not move at all.
    input.FeedTouch(1, Touch::Phase::Began, {5, 5});
    input.FeedTouch(1, Touch::Phase::Moved, {400, 5});
    input.FeedTouch(1, Touch::Phase::Ended, {400, 5});
    Run(0.5f);
    EXPECT_EQ(place(), before);
    // Now the list's own finger moves, and the content has to follow one to one, even though
    // another finger has come and gone meanwhile.
    input.FeedTouch(0, Touch::Phase::Moved, at - Vec2(100, 0));
    Run(0.5f);
    EXPECT_NEAR(place(), before - 100, 1);
}

TEST_F(Demo, AListStartsWhereItIsToldTo) {
    LogCapture log;
    Begin();
    DemoList& row = List("DemoRow");
    row.Open();
    struct Case {
        int amount, first;
        std::vector<int> ends;
    };
    // Twelve cards fit. Of 20 items, a start at 15 would leave only five to show, so the list
    // begins at 8 and ends at 19; a start at 99, beyond the end, gives the same. Five items are
    // all shown, and none give an empty list whatever the start.
    for (const Case& c : {Case{20, 15, {8, 19}}, {20, 99, {8, 19}}, {5, 0, {0, 4}}, {0, 3, {}}}) {
        row.amount = c.amount;
        row.ShowObjects(c.first);
        const std::vector<int> shown = row.Shown();
        // An assertion, because front() and back() below need at least one item.
        ASSERT_EQ(shown.empty(), c.ends.empty());
        if (shown.empty()) continue;
        EXPECT_EQ((std::vector{shown.front(), shown.back()}), c.ends);
    }
    Run(0.2f);

    // The list was just empty. It must fill again and still pass on a tap, here on the second
    // card.
    row.amount = 3;
    row.ResetPosition();
    row.ShowObjects();
    Run(0.1f);
    const auto& card = row.GetCardByIndex(1)->object();
    TapAt(card.GetComponent<RectTransform>()->ScreenRect().Center());
    EXPECT_EQ(row.chosen, 1);
}

// There are fewer items than cards.
TEST_F(Demo, AColumnThatBeginsInTheMiddleKeepsItsEnds) {
    Begin();
    Tap("tabColumn");
    DemoList& column = List("DemoColumn");
    column.amount = 9;
    // Begun at 2 or 7, the first items are out of sight. The strokes lead back to the start, after
    // which all nine must have a card.
    for (const int first : {2, 7}) {
        column.ResetPosition();
        column.ShowObjects(first);
        for (int strokes = 0; strokes < 5; ++strokes) {
            Drag(column, {0, -400});
        }
        EXPECT_EQ(column.Shown().size(), 9u) << "begun at item " << first;
    }
}

TEST_F(Demo, AShortColumnShowsWhatIsAdded) {
    Begin();
    Tap("tabColumn");
    DemoList& column = List("DemoColumn");
    column.amount = 9;
    column.ShowObjects();
    // Ten still fit on the twelve cards, while 40 need cards to be reused. Both follow a refresh,
    // not a new start, so the list has to learn its new end.
    for (const int amount : {10, 40}) {
        column.amount = amount;
        column.RefreshObjects();
        for (int strokes = 0; strokes < 20; ++strokes) {
            Drag(column, {0, 400});
        }
        EXPECT_EQ(column.Shown().back(), amount - 1);
    }
}

// The grid's last row isn't full.
TEST_F(Demo, AGridThatIsShownAnewAtItsEndRepeatsNothing) {
    Begin();
    Tap("tabGrid");
    DemoList& grid = List("DemoGrid");
    grid.amount = 198;
    // 174 is 198 less the grid's 24 cards, so the start lies right at the end. The short strokes
    // back then cross the uneven last row little by little.
    grid.ShowObjects(174);
    for (int strokes = 0; strokes < 5; ++strokes) {
        Drag(grid, {0, -100});
        const std::vector<int> shown = grid.Shown();
        // Finds the first neighbours of which the left is not smaller than the right, which is a
        // repeat or a wrong order. Getting the end back means there are none.
        EXPECT_EQ(std::ranges::adjacent_find(shown, std::greater_equal()), shown.end());
    }
}

// One icon flies for each reward, up to the cap, and all return to their pool in the end.
TEST_F(Demo, RewardsFlyToTheBag) {
    Begin();
    auto& rewards =
        *world.Find("UI_AnimationRewardManager")->GetComponent<UI_AnimationRewardManager>();
    const UI_AnimationRewardManager::Items items{{.itemName = "UI_TaskGift_0", .amount = 3},
                                                 {.itemName = "UI_TaskGift_1", .amount = 1}};
    EXPECT_FLOAT_EQ(rewards.GetTotalTime(items, 1), 1.9f);
    const SceneObject& flying = *world.Find("_containerMovingItems");
    const SceneObject& bag = *rewards.GetIconBag();
    rewards.ShowBagItems(items);
    EXPECT_TRUE(bag.isActive());
    Run(0.75f);
    // Three of one reward and one of the other make four icons, all in the air at this moment.
    EXPECT_EQ(flying.children().size(), 4u);
    const Vec2 target = bag.GetComponent<RectTransform>()->ScreenPosition();
    const auto& first = *flying.children().back()->GetComponent<RectTransform>();
    EXPECT_LT(glm::distance(first.ScreenPosition(), target), 300);
    Run(3);
    EXPECT_TRUE(flying.children().empty());
    EXPECT_FALSE(bag.isActive());

    // A second batch starts one or two seconds after the first. The end of the first may not hide
    // the bag: it stays for 1.5 seconds more and is gone after 3.5.
    for (const float pause : {1.0f, 2.0f}) {
        rewards.ShowBagItems({items[0]});
        Run(pause);
        rewards.ShowBagItems({items[0]});
        Run(1.5f);
        EXPECT_TRUE(bag.isActive()) << "icons of the second are still in the air";
        Run(2);
        EXPECT_FALSE(bag.isActive());
    }

    // Of 25 only two may fly, because of the cap. Five seconds of flight keep them in the air when
    // they are counted after one.
    rewards.StartAnimation(0, *rewards.GetIconBag(), {{.itemName = "UI_TaskGift_0", .amount = 25}},
                           {.maxAmount = 2, .time = 5});
    Run(1);
    EXPECT_EQ(flying.children().size(), 2u);
    rewards.StopAnimations();
    Run(0.1f);
    EXPECT_TRUE(flying.children().empty());

    rewards.StartAnimation(0, *rewards.GetIconBag(), items, {.time = 5});
    Run(1);
    // These cards were called back in mid-flight just before. Taken from the pool again, they need
    // their full size and no leftover animation.
    EXPECT_GT(flying.child(0)->localScale().x, 0.9f) << "a card of before still shrinks";
    // Switching the manager off has to clear the icons within the call, as no frame runs before
    // the check.
    rewards.object().SetActive(false);
    EXPECT_TRUE(flying.children().empty());
}

// DEMO_PICTURES=folder draws everything into that folder.
TEST_F(Demo, Pictures) {
    const char* folder = std::getenv("DEMO_PICTURES");
    if (!folder) GTEST_SKIP();
    TestDevice();
    std::filesystem::create_directories(folder);
    InitLanguages::Load(ContentPath("language"));
    Qelm_Language::SetCurrentLanguage("DE");
    const auto text = [](const char* key) { return Qelm_Language::GetTextByKey(key); };
    const char* shapes[] = {"4x3", "16x9", "20x9"};
    const Vec2 sizes[] = {{960, 720}, {1280, 720}, {1600, 720}};
    for (int i = 0; i < 3; ++i) {
        const std::string start = std::string(folder) + "/" + shapes[i] + "_";
        // From the second size on, an empty scene replaces the old one. Its builder is set before
        // the step, and the step takes no time; only then does Begin build the demo in the new
        // size.
        if (i) world.LoadScene("x");
        world.SetSceneBuilder([](World&, const std::string&) {});
        world.Step(0);
        Begin(sizes[i]);
        Tap("tabRow");
        Shoot(start + "row.png");
        Tap("tabColumn");
        Shoot(start + "column.png");
        Tap("tabGrid");
        Shoot(start + "grid.png");
        auto& panels = UI_SystemManager::Instance();
        // The Set call prepares the message and ShowMessage brings it up, so they have to come in
        // this order each time.
        Messages::SetDualButtonsType(text("generic.label.yes"), text("generic.label.no"),
                                     text("generic.label.addNewRoomToYourHouse"),
                                     Messages::AnchorPanel::MIDDLE_CENTER, true, {});
        panels.ShowMessage();
        // Lets the panel finish its opening before the picture is taken.
        Run(0.6f);
        Shoot(start + "dual.png");
        Messages::SetCloseTextButtonType(text("generic.label.ok"), text("label.tutorialMinigame"),
                                         Messages::AnchorPanel::UPPER_RIGHT, false, {});
        panels.ShowMessage();
        Run(0.6f);
        Shoot(start + "text.png");
        Messages::SetNextButtonType(text("label.tutorialMinigame"), true,
                                    Messages::AnchorPanel::MIDDLE_LEFT, {});
        panels.ShowMessage();
        Run(0.6f);
        Shoot(start + "next.png");
        panels.HideMessage();
        panels.ShowAdminPanel(UI_AdminPanelData{text("generic.label.inappropriateVocabulary"),
                                                text("generic.label.inappropriateVocabularyTitle"),
                                                text("generic.label.ok"), false, true});
        Run(0.6f);
        Shoot(start + "admin.png");
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::ADMIN_PANEL)->Close();
        world.Find("UI_AnimationRewardManager")
            ->GetComponent<UI_AnimationRewardManager>()
            ->ShowBagItems({{.itemName = "UI_TaskGift_0", .amount = 4}});
        Run(0.9f);
        Shoot(start + "rewards.png");
        UI_LoaderScreen::Instance()->OpenGreen(text("generic.label.loadingRoom"), true);
        Shoot(start + "loader.png");
    }
}
