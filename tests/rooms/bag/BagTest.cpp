/*
 * Plays the bag drawer with a simulated finger: cards are pulled into the room and back, paints
 * are applied, tags filter the list and other panels close it. The fixture fills the bags first; a
 * test then enters a room, opens the bag and steps the world so that input and animations take
 * effect. Room, bag and selection act on each other, so tests often change one of them and check
 * another. Lists, items and the selection are reached through GameData and the room, which makes
 * the order of filling, entering and opening matter.
 */
#include "rooms/scene/Fixture.h"

#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/ObjectsBag.h"
#include "data/catalogs/TagUtils.h"
#include "engine/core/ContentPath.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RectTransform.h"
#include "offline/LocalBag.h"
#include "rooms/bag/UI_AbstractBagManager.h"
#include "rooms/bag/UI_BagManager.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/walk/AbstractWalkManager.h"
#include "support/Pictures.h"

#include <cstdlib>

using namespace engine;
using testing::ElementsAre;

class BagTest : public RoomSceneTest {
protected:
    // Runs before the body of a test, so the bags are full by the time a room is entered. A test
    // that needs other contents replaces them afterwards.
    BagTest() {
        EXPECT_TRUE(GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents()));
        GameData::objectBag().Initialize(LocalBag::GetBagObjects());
        GameData::colorBag().Initialize(LocalBag::GetBagColors());
        GameData::textureBag().Initialize(LocalBag::GetBagTextures());
        GameData::stickerBag().Initialize(LocalBag::GetBagStickers());
        GameData::componentBag().Initialize(LocalBag::GetBagComponents());
    }

    // Waits a second so that the drawer has finished sliding in. A test that wants to catch it
    // halfway opens it through UI_SystemManager instead.
    UI_BagManager& Open() {
        auto* panel = UI_SystemManager::Instance().Open(UI_ElementType::BAG);
        Step(1);
        return *dynamic_cast<UI_BagManager*>(panel);
    }
    // Replaces the objects in the bag with the first ones of the catalog. Inactive rows are
    // skipped without being counted, and a catalog that is too short simply gives fewer items.
    static void FillWith(int objects) {
        BagItems items;
        for (auto* row : GameData::objectCatalog().rows()) {
            if (static_cast<int>(items.size()) == objects) break;
            if (!row->activeInCatalog) continue;
            // The catalog id serves as the instance id too, so the items can be told apart as long
            // as no two rows share an id.
            items.push_back(std::make_shared<ObjectBagItem>(
                *row, std::to_string(row->idItem), row->materialInstance, row->extraPropsDefault));
        }
        GameData::objectBag().Initialize(items);
    }

    // Shows a tab and gives its list.
    UI_AbstractBagManager& Show(UI_BagManager& bag, ItemType itemType) {
        // The tab index is the numeric value of the item type, so the tabs must stay in the order
        // of that enum.
        bag.GetTabManager().SetTab(static_cast<int>(itemType));
        Step(0.3f);
        return *bag.GetBag(itemType);
    }
    // Places a new object into the room. Throws where it doesn't fit.
    ObjectRoomController& Put(const char* model, const Tile& cell) {
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName(model);
        RoomObjectData data = RoomObjectData::OfNewObject(row, row.materialInstance);
        // The model name becomes the instance id, so that a test can find the object by it.
        // Placing the same model twice in one room would use one id for two objects.
        data.idInstance = model;
        data.position = cell;
        ObjectRoomController* object = room().objectsRoomManager()->AddObject(std::move(data));
        // The method returns a reference, so there is nothing to return when the object has no
        // place. Throwing ends the test here.
        if (!object) throw std::runtime_error(std::string(model) + " does not fit there");
        Step(0.3f);
        return *object;
    }
    void Select(ObjectRoomController& object) {
        room().selectedObject()->SetObjectSelected(object);
        Step(0.5f);
    }

    // --- The finger ---
    static Vec2 Middle(const SceneObject& element) {
        // Works for elements of the interface only, since it needs a RectTransform. Objects in the
        // room are located through the camera instead.
        return element.GetComponent<RectTransform>()->ScreenRect().Center();
    }
    // Every phase gets a frame of its own, so that pressing and releasing are never seen at the
    // same moment.
    void Finger(Touch::Phase phase, Vec2 at) {
        world.System<engine::Input>().FeedTouch(0, phase, at);
        Step(Frame);
    }
    // The position is worked out again for the release, so the tap still ends on the element if
    // pressing has moved it.
    void Tap(const SceneObject& element) {
        Finger(Touch::Phase::Began, Middle(element));
        Finger(Touch::Phase::Ended, Middle(element));
        Step(0.2f);
    }
    void Drag(Vec2 from, Vec2 by) {
        Finger(Touch::Phase::Began, from);
        // Ten equal moves, one per frame, make this a drag and not a jump. For {60, 300} the
        // finger goes by {6, 30} each time and has covered the whole way before it is lifted.
        for (int step = 1; step <= 10; ++step) {
            Finger(Touch::Phase::Moved, from + by * (0.1f * float(step)));
        }
        Finger(Touch::Phase::Ended, from + by);
        Step(0.3f);
    }

    static std::vector<std::string> Names(const UI_AbstractBagManager& list) {
        std::vector<std::string> names;
        for (const auto& card : list.cards()) {
            names.push_back(card.itemData()->getObjCat()->nameItem);
        }
        return names;
    }
};

TEST_F(BagTest, CardsArePulledUpIntoTheRoomAndSidewaysScrollTheList) {
    Enter(0);
    UI_AbstractBagManager& list = *Open().GetBag(ItemType::OBJECT);
    // Holds on to the item itself, because its card leaves the list once the object stands in the
    // room.
    const auto table = list.GetCardByIndex(3)->itemData();
    const Vec2 card = Middle(list.GetCardByIndex(3)->object());

    // The direction decides: 400 sideways against 60 upwards counts as scrolling. The next drag
    // goes up just as far but ends inside the drawer, and only the third, 300 upwards, leaves it.
    Drag(card, {-400, 60});
    EXPECT_EQ(list.GetAmountElements(), 8) << "sideways";
    Drag(card, {60, 60});
    EXPECT_EQ(list.GetAmountElements(), 8) << "not out of the drawer";
    Drag(card, {60, 300});
    ObjectRoomController* placed =
        room().objectsRoomManager()->GetObject(table->getIdForHashTable());
    ASSERT_TRUE(placed);
    EXPECT_EQ(room().selectedObject()->GetObjectSelected(), placed);
    EXPECT_EQ(list.GetAmountElements(), 7) << "it is no longer in the bag";

    // Back into the drawer.
    Drag(Vec2(room().GetActiveCamera()->WorldToScreen(BoundsBelow(placed->object()).Center())),
         {-60, -400});
    // Dropping it on the drawer takes the object out of the room, and the count returns from 7 to
    // 8.
    EXPECT_FALSE(room().objectsRoomManager()->GetObject(table->getIdForHashTable()));
    EXPECT_EQ(list.GetAmountElements(), 8);
}

TEST_F(BagTest, WhoVisitsOnlyLooks) {
    Enter(0);
    // Changed after entering, so the room now belongs to somebody else when the bag is opened.
    GameData::userInformation().userId = "a visitor";
    UI_AbstractBagManager& list = *Open().GetBag(ItemType::OBJECT);
    EXPECT_EQ(list.GetAmountElements(), 8);
    EXPECT_TRUE(room().walkManager()->canWalk) << "builds in the home of somebody else";
    // The same pull places the object when the owner makes it, as the test above shows. Here the
    // card has to stay.
    Drag(Middle(list.GetCardByIndex(3)->object()), {60, 300});
    EXPECT_EQ(list.GetAmountElements(), 8);
}

TEST_F(BagTest, OpenItMeansBuilding) {
    Enter(0);
    UI_BagManager& bag = Open();
    auto& panels = UI_SystemManager::Instance();
    // Closing takes effect at once for walking and for the selection, while the drawer needs time
    // to slide out. Hence the step before the last check.
    const auto expectClosed = [&](const char* by) {
        EXPECT_FALSE(bag.isOpen()) << by;
        EXPECT_TRUE(room().walkManager()->canWalk) << by;
        EXPECT_FALSE(room().selectedObject()->GetObjectSelected()) << by;
        Step(0.5f);
        EXPECT_FALSE(world.Find("drawer")->isActive()) << by;
    };
    EXPECT_FALSE(room().walkManager()->canWalk);
    Select(Put("Chair_j", Tile(9, 5, 2)));
    // There is no step between the two presses. The second one comes while the drawer is still
    // closing and must not open it again.
    panels.Switch(UI_ElementType::BAG);
    panels.Switch(UI_ElementType::BAG);
    expectClosed("its button, pressed twice");

    Show(Open(), ItemType::COLOR);
    EXPECT_TRUE(bag.OnAndroidBackButtonPressed());
    expectClosed("the back key");
    // With the bag already closed the key has nothing to do here, and the result has to say so.
    EXPECT_FALSE(bag.OnAndroidBackButtonPressed());

    panels.Open(UI_ElementType::BAG);
    EXPECT_TRUE(bag.GetBag(ItemType::COLOR)->isOpen()) << "comes back as it was left";
    // No step has run since the bag was opened, so it is interrupted at the very start of its
    // movement.
    panels.Open(UI_ElementType::ENERGY_PANEL);
    expectClosed("another panel, while it still slides in");
}

TEST_F(BagTest, PaintsGoWhereThePlayerHasChosen) {
    Enter(0);
    UI_BagManager& bag = Open();
    UI_AbstractBagManager& textures = Show(bag, ItemType::TEXTURE);
    EXPECT_EQ(textures.GetCardByIndex(5)->itemData()->getObjCat()->nameItem, "Bare wall")
        << "where it lies in the bag";
    const auto* sticker = Show(bag, ItemType::STICKER).GetCardByIndex(0)->itemData()->getObjCat();
    EXPECT_TRUE(StickerCatalogItem::IsEmptyStickerID(sticker->idItem)) << "to take one off";
    ObjectRoomController& chair = Put("Chair_j", Tile(9, 5, 2));
    Select(chair);
    // A reference to the chair's live data: the checks below see each change of paint without
    // fetching it again.
    const auto& looks = chair.roomObjectData().materialInstance;
    const auto colorOf = [](const UI_AbstractBagManager& list, int card) {
        return list.GetCardByIndex(card)->itemData()->getObjCat()->idItem;
    };
    UI_AbstractBagManager& colors = Show(bag, ItemType::COLOR);
    // Remembers the colour of the second layer. Painting must leave it alone until that layer is
    // chosen, and undoing must bring it back.
    const int seat = looks[1].colorId1;
    Tap(colors.GetCardByIndex(4)->object());
    EXPECT_EQ(looks[0].colorId1, colorOf(colors, 4));
    EXPECT_EQ(looks[1].colorId1, seat);
    // Chooses the second layer. From here on a tapped colour goes to looks[1], and looks[0] keeps
    // the colour of card 4.
    Tap(*world.Find("_layerButtonsContainer")->child(1));
    Tap(colors.GetCardByIndex(5)->object());
    EXPECT_EQ(looks[0].colorId1, colorOf(colors, 4));
    EXPECT_EQ(looks[1].colorId1, colorOf(colors, 5));
    Tap(*world.Find("_btnUndo"));
    EXPECT_EQ(looks[1].colorId1, seat);

    const auto canOpen = [&](ItemType tab) {
        return bag.GetTabManager().GetTabByIndex(int(tab))->GetComponent<Button>()->interactable();
    };
    EXPECT_FALSE(canOpen(ItemType::TEXTURE)) << "chairs take none";
    room().selectedObject()->CleanObjectSelected(); // as when it goes back into the bag
    EXPECT_TRUE(canOpen(ItemType::TEXTURE));
    Select(*room().objectsRoomManager()->GetObjectsSameType(ObjectTypes::WALL).front());
    EXPECT_TRUE(canOpen(ItemType::TEXTURE));
    Show(bag, ItemType::TEXTURE);
    EXPECT_THAT(Names(textures), ElementsAre("Bare wall", "Wide stripes", "Small dots"));
    // The texture tab stays open while the selection changes from wall to floor, so the list has
    // to replace its contents by itself.
    Select(*room().objectsRoomManager()->GetObjectsSameType(ObjectTypes::FLOOR).front());
    EXPECT_EQ(Names(textures).front(), "Bare boards");
    EXPECT_EQ(textures.GetAmountElements(), 5);
}

TEST_F(BagTest, TagsNarrowLongListsDown) {
    FillWith(200);
    Enter(0);
    UI_AbstractBagManager& list = *Open().GetBag(ItemType::OBJECT);
    const SceneObject& bar = *world.Find("objectTags")->FindBelow("container");
    ASSERT_TRUE(bar.isActive());
    // Counts the buttons that are switched on themselves. The bar also keeps inactive children, so
    // an index into it isn't a position among the visible ones: child(5) is used below although
    // five are shown.
    const auto tags = [&] {
        return std::ranges::count_if(bar.children(), [](auto& each) { return each->activeSelf(); });
    };
    const auto expectOnly = [&](std::vector<int> allowed) {
        for (int i = 0; i < list.GetAmountElements(); ++i) {
            const auto& row = static_cast<ObjectBagItem&>(*list.GetCardByIndex(i)->itemData());
            EXPECT_TRUE(TagUtils::HasMatchingTags(*row.objCat->tags, allowed));
        }
        // Without this an empty list would pass, as the loop would have nothing to check.
        EXPECT_GT(list.GetAmountElements(), 0);
    };
    EXPECT_EQ(tags(), 5);
    // Opens a group of tags. The number of buttons is 5 before and after, so only the contents of
    // the list prove that something happened.
    Tap(*bar.child(3));
    EXPECT_EQ(tags(), 5) << "four of things for walls, and back";
    expectOnly({20, 21, 22, 23});
    Tap(*bar.child(1));
    expectOnly({21});
    // A second tap on the same tag takes it back, and the whole group is shown again.
    Tap(*bar.child(1));
    expectOnly({20, 21, 22, 23});
    // Leaves the group. The first card is then the first item of the bag again, as without a
    // filter.
    Tap(*bar.child(5));
    EXPECT_EQ(tags(), 5);
    EXPECT_EQ(list.GetCardByIndex(0)->itemData(), GameData::objectBag().items().front());
}

// Flicks quickly through hundreds of objects.
TEST_F(BagTest, TheListKeepsItsPlaceWhenTheBagChanges) {
    FillWith(200);
    Enter(0);
    UI_AbstractBagManager& list = *Open().GetBag(ItemType::OBJECT);
    for (int i = 0; i < 3; ++i) {
        Drag({1000, 80}, {-900, 0});
    }
    // Lets the list run out after the flicks; otherwise it could still be moving when the places
    // are compared.
    Step(2);
    // Gives the item under a fixed point near the left edge, which tells how far the list is
    // scrolled.
    const auto atLeft = [&] {
        SceneObject* element = world.System<Interface>().ElementAt({270, 80});
        return element->GetComponent<UI_BagCardController>()->itemData();
    };
    const BagItem before = atLeft();
    // Makes sure that the list has really moved. At its start, keeping the place and jumping back
    // to the beginning would look the same.
    ASSERT_NE(before, GameData::objectBag().items().front());
    // The removed item is the last one, so the cards in view have no reason to shift even though
    // the list is refreshed.
    GameData::objectBag().RemoveItem(GameData::objectBag().items().back());
    Step(0.2f);
    EXPECT_EQ(atLeft(), before);
    Tap(*world.Find("objectTags")->FindBelow("container")->child(4));
    // The fixed point lies over the second card when a list is at its start, hence index 1.
    EXPECT_EQ(atLeft(), list.GetCardByIndex(1)->itemData()) << "another list begins at its start";
}

// BAG_PICTURES=/tmp/bag draws the tabs on three shapes of screen.
TEST_F(BagTest, Pictures) {
    const char* folder = std::getenv("BAG_PICTURES");
    if (!folder) GTEST_SKIP();
    TestDevice();
    InitLanguages::Load(ContentPath("language"));
    for (const ScreenShape& shape : ScreenShapes) {
        shape.Apply(world);
        Enter(0);
        BagItems all;
        for (auto* row : GameData::colorCatalog().rows())
            all.push_back(std::make_shared<ColorBagItem>(*row));
        GameData::colorBag().Initialize(all);
        UI_BagManager& bag = Open();
        const auto shoot = [&](const std::string& name) {
            SavePicture(world, std::string(folder) + "/" + shape.name + "-" + name + ".png");
        };
        shoot("objects");
        for (const ItemType tab :
             {ItemType::COMPONENT, ItemType::COLOR, ItemType::TEXTURE, ItemType::STICKER}) {
            Show(bag, tab);
            shoot(EnumName(tab));
        }
        Put("Table_b", Tile(6, 6, 2));
        Select(Put("Chair_j", Tile(9, 5, 2)));
        Show(bag, ItemType::COLOR);
        shoot("selected");
        Show(bag, ItemType::OBJECT);
        shoot("selected-objects");
        const Vec2 chair = Vec2(room().GetActiveCamera()->WorldToScreen(
            BoundsBelow(room().selectedObject()->GetObjectSelected()->object()).Center()));
        // The finger stays down through the next pictures. It moves down in nine steps of 12,
        // which makes 108 in all, so the chair is caught in the middle of a drag.
        Finger(Touch::Phase::Began, chair);
        for (int i = 1; i < 10; ++i)
            Finger(Touch::Phase::Moved, chair - Vec2(0, 12 * i));
        shoot("drag");
        // Holds the chair over the drawer to show the hint for removing it, without letting go.
        Finger(Touch::Phase::Moved, {chair.x, 60});
        Step(0.3f);
        shoot("remove");
        // Returns to where the drag began before lifting the finger, so that the chair isn't
        // dropped into the bag.
        Finger(Touch::Phase::Moved, chair);
        Finger(Touch::Phase::Ended, chair);
        Select(*room().objectsRoomManager()->GetObjectsSameType(ObjectTypes::WALL).front());
        Show(bag, ItemType::COLOR);
        shoot("wall");
        // Replaces the contents while the bag is open. The long list comes last, so the pictures
        // before it in this round show the bag as it was.
        FillWith(200);
        Show(bag, ItemType::OBJECT);
        Step(1);
        shoot("many");
    }
}
