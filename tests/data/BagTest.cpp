/*
 * Checks how the player's bags take up what the server sends. Records become bag items with the
 * help of the catalogs, and the items reach the bags through a delivered message or by a direct
 * call. Catalogs and bags both live in GameData, so a test fills the catalogs first and reads the
 * bags there afterwards. Order and content are mostly compared through the items' keys, and
 * several refusals through the log.
 */
#include "Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/bags/BagTramas.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/FriendlistFriendsBag.h"
#include "data/bags/ObjectBagItem.h"
#include "data/bags/TaskBag.h"
#include "data/bags/ZarvelTrackBag.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/players/UserInformation.h"

using testing::ElementsAre;
using testing::IsEmpty;

class Bags : public DataTest {
protected:
    void SetUp() override {
        // Bag items are made from catalog rows, so the rows have to exist first.
        Fill(GameData::colorCatalog(), {1, 2, 3, 4});
        Fill(GameData::componentCatalog(), {12});
        Fill(GameData::objectCatalog(), {50});
    }
    // The id must be one of the rows filled in SetUp, because the result of GetItem is
    // dereferenced.
    static std::shared_ptr<ColorBagItem> Color(int id) {
        return std::make_shared<ColorBagItem>(*GameData::colorCatalog().GetItem(id));
    }
    static std::shared_ptr<ComponentBagItem> Component(int amount) {
        return std::make_shared<ComponentBagItem>(*GameData::componentCatalog().GetItem(12),
                                                  amount);
    }
    static std::vector<std::string> Keys(const ItemBag& bag) {
        std::vector<std::string> keys;
        for (const auto& item : bag.items()) {
            keys.push_back(item->getIdForHashTable());
        }
        return keys;
    }
    // Hands the message straight to its subscribers, with no server in between.
    static void Deliver(const Qelm_AbstractIncomingTrama& trama) {
        Qelm_Multiuser::Instance().DeliverTramaToSuscribers(trama);
    }
};

TEST_F(Bags, FollowThePushesForTheirKind) {
    ColorBag& bag = GameData::colorBag();
    EXPECT_FALSE(bag.ready);
    bag.Initialize({Color(1), Color(2)});
    // New items go to the front one by one: 3 and then 4, put before 1 and 2, give 4, 3, 1, 2. The
    // component lands in its own bag, and the null entry is passed over.
    Deliver(IncomingAddItemsToBag({Color(3), Component(5), Color(4), nullptr}));
    EXPECT_THAT(Keys(bag), ElementsAre("4", "3", "1", "2"));
    EXPECT_EQ(GameData::componentBag().GetItemById(12)->amount(), 5);

    Deliver(IncomingAddItemToBag(Color(1)));
    EXPECT_TRUE(log.Has("ColorBag:AddItem\n msg:Duplicated idItem:1"));
    // Had the duplicate been kept, a "1" would still be there after this.
    Deliver(IncomingRemoveItemsFromBag({Color(3), Color(1)}));
    Deliver(IncomingRemoveItemFromBag(Color(2)));
    EXPECT_THAT(Keys(bag), ElementsAre("4"));
    EXPECT_EQ(bag.GetItemById(3), nullptr);

    // A direct call isn't sorted by kind, so the bag itself has to refuse the component.
    bag.AddItem(Component(1));
    EXPECT_TRUE(log.Has("ColorBag:AddItem\n msg:Invalid idItem:12"));
}

TEST_F(Bags, OnlyComponentsAreCounted) {
    ComponentBag& bag = GameData::componentBag();
    std::vector<int> told;
    struct Listener : engine::Trackable {
    } listener;
    // Kept in a variable, because the same handler is needed to take it off the event again before
    // `told` and `listener` are gone.
    const ItemBag::ItemEvent::Handler handler{
        &listener,
        [&](const std::shared_ptr<AbstractBagItem>& item) { told.push_back(item->amount()); }};
    ItemBag::OnAdd(ItemType::COMPONENT) += handler;
    bag.AddItem(Component(5));
    bag.AddItem(Component(8)); // the new total
    EXPECT_EQ(bag.GetItemById(12)->amount(), 8);
    // An added amount replaces the old one, so 5 and then 8 made 8 and not 13. A negative one
    // leaves the total alone, though listeners still hear the -1.
    bag.AddItem(Component(-1));
    EXPECT_EQ(bag.GetItemById(12)->amount(), 8);
    EXPECT_THAT(told, ElementsAre(5, 8, -1));
    ItemBag::OnAdd(ItemType::COMPONENT) -= handler;

    EXPECT_TRUE(ItemBag::CheckItemsAreAvailable({{ItemType::COMPONENT, 12, 8}}));
    EXPECT_FALSE(ItemBag::CheckItemsAreAvailable({{ItemType::COMPONENT, 12, 9}}));
    // Removing subtracts, unlike adding: 8 - 5 leaves 3, and 3 - 3 takes the item out of the bag.
    // That item is still returned, with amount 0, while one more removal returns null and is
    // logged.
    ItemBag::RemoveItemsFromBag({{ItemType::COMPONENT, 12, 5}});
    EXPECT_EQ(bag.GetItemById(12)->amount(), 3);
    EXPECT_EQ(bag.RemoveItem("12", 3)->amount(), 0);
    EXPECT_THAT(bag.items(), IsEmpty());
    EXPECT_EQ(bag.RemoveItem("12", 3), nullptr);
    EXPECT_TRUE(log.Has("bagItemToRemove==null\n error:itemType:COMPONENT id:12"));
}

TEST_F(Bags, TheFirstOfEqualKeysIsFound) {
    ColorBag& bag = GameData::colorBag();
    const auto first = Color(1);
    const auto second = Color(1);
    // Initialize keeps items with equal keys, which AddItem would refuse.
    bag.Initialize({first, Color(2), second});
    EXPECT_EQ(bag.GetItemById(1), first);
    // Takes out `first` only. The bag is then color 2 and `second`, so the key "1" is at index 1.
    bag.RemoveItem("1", 1);
    EXPECT_EQ(bag.GetItemById(1), second);
    EXPECT_EQ(bag.GetIndexByItemId("1"), 1);
}

TEST_F(Bags, ReadEveryKindFromItsRecords) {
    // The row has colorId1 2 and the record below brings 3, so the object no longer has its
    // default material.
    GameData::objectCatalog().GetItem(50)->materialInstance = {{.colorId1 = 2}};
    const auto mixed = AbstractBagItem::GetBagsItemFromTrama(Array(R"([
        {"itemType": 0, "idItem": 50, "idInstance": "o1", "materialInstance": [{"colorId1": 3}]},
        {"itemType": 2, "idItem": 1, "amount": 5, "addExperience": true},
        {"itemType": 5, "idItem": 1},
        {"itemType": 2, "idItem": 99},
        {"itemType": 1, "idItem": 12, "amount": 5}])"));
    // Three of the five records give an item. Color 99 has no catalog row, and the record of type
    // 5 gives none either.
    ASSERT_EQ(mixed.size(), 3u);
    EXPECT_EQ(mixed[0]->getIdForHashTable(), "o1");
    EXPECT_FALSE(std::static_pointer_cast<ObjectBagItem>(mixed[0])->HasDefaultMaterial());
    // The record says 5, but colors are not counted.
    EXPECT_EQ(mixed[1]->amount(), 1);
    EXPECT_EQ(mixed[2]->amount(), 5);
    // Set after the items were read, so it is found only if the value is taken from the catalog
    // row at the time of asking.
    GameData::colorCatalog().GetItem(1)->colorString = "FF0000";
    EXPECT_THAT(RowValues<ColorBagItem>(mixed, &ColorCatalogItem::colorString),
                ElementsAre("FF0000"));

    // Now the line looked for below can only come from the second reading.
    log.lines.clear();
    // These records carry no itemType, so the caller names the kind. Only id 1 gives an item: 99
    // is unknown and "x" is not a number.
    const auto colors = AbstractBagItem::ListFromTrama(
        ItemType::COLOR, Array(R"([{"idItem": 1}, {"idItem": 99}, {"idItem": "x"}])"));
    EXPECT_EQ(colors.size(), 1u);
    EXPECT_TRUE(log.Has("ColorBagItem:ListFromTrama\n msg:Invalid idItem:99"));
}

// The bags of all sections hear every message, but only one may take the item.
TEST_F(Bags, ABodyPartLivesInItsOwnSection) {
    std::vector<BodyPartsCatalogItem> rows(2);
    rows[0].idItem = 7;
    rows[0].bodySection = BODY_SECTION::HATS;
    rows[1].idItem = 8;
    // No section has this number. The row is dropped, but the catalog as a whole still
    // initializes.
    rows[1].bodySection = static_cast<BODY_SECTION>(44);
    ASSERT_TRUE(GameData::bodyPartsCatalogManager().Initialize(rows));
    EXPECT_EQ(GameData::bodyPartsCatalogManager().GetItem(8), nullptr);

    const auto hat =
        std::make_shared<BodyPartsBagItem>(*GameData::bodyPartsCatalogManager().GetItem(7));
    Deliver(IncomingAddItemToBag(hat));
    BodyPartsBagManager& bags = GameData::bodyPartsBagManager();
    for (int section = 0; section < BodySectionCount; ++section) {
        // The comparison on the right counts as 1 for the hats and as 0 for every other section.
        EXPECT_EQ(bags.GetBodyPartBag(static_cast<BODY_SECTION>(section)).GetAmountItems(),
                  section == static_cast<int>(BODY_SECTION::HATS));
    }
    Deliver(IncomingRemoveItemFromBag(hat));
    EXPECT_EQ(bags.GetItemById(7), nullptr);
    // Removing a body part that is gone gives null without a line in the log, unlike the same
    // mistake with a component.
    EXPECT_EQ(bags.RemoveItem("7", 1), nullptr);
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(Bags, AnExchangedTaskKeepsItsPlace) {
    Fill(GameData::taskCatalog(), {1, 2});
    TaskBag& bag = GameData::taskBag();
    // An empty bag counts as complete.
    EXPECT_TRUE(bag.AreAllTasksComplete());
    bag.Initialize(AbstractBagItem::ListFromTrama(ItemType::TASK, Array(R"([
        {"idItem": 1, "idInstance": "a", "complete": true}, {"idItem": 2, "idInstance": "b"},
        {"idItem": 1, "idInstance": "c", "complete": true}])")));
    EXPECT_FALSE(bag.AreAllTasksComplete());
    // Two tasks share the id 1, and the first is given. The bag's keys are the instance ids, which
    // tell them apart.
    EXPECT_EQ(bag.GetItemByTaskId(1)->idInstance(), "a");
    const auto old = bag.GetItemById("b");
    bag.Exchange(old, TaskBagItemFromTrama(Object(R"({"idItem": 2, "idInstance": "d"})")));
    EXPECT_THAT(Keys(bag), ElementsAre("a", "d", "c"));
    // `old` has already left the bag, so nothing is exchanged and "e" isn't added either.
    bag.Exchange(old, TaskBagItemFromTrama(Object(R"({"idItem": 2, "idInstance": "e"})")));
    EXPECT_THAT(Keys(bag), ElementsAre("a", "d", "c"));
}

TEST_F(Bags, TheTrackUnlocks) {
    std::vector<ZarvelTrackCatalogItem> steps(4);
    // The steps get the levels 1 to 4, and their levelToUnlock is 3, 5, 7 and 9.
    for (int i = 0; i < 4; ++i) {
        steps[i].idItem = i;
        steps[i].level = i + 1;
        steps[i].rewardType = RewardType::OBJECT_LEVEL;
        steps[i].levelToUnlock = 3 + 2 * i;
    }
    steps[3].zarvelTrackType = ZarvelTrackType::UNLOCK_WALL_SOCLES;
    ASSERT_TRUE(GameData::zarvelTrackCatalog().Initialize(steps));
    ZarvelTrackBag& bag = GameData::zarvelTrackBag();
    bag.Initialize(AbstractBagItem::ListFromTrama(ItemType::ZARVEL_TRACK, Array(R"([
        {"idItem": 0, "zarvelTrackStatus": 1}, {"idItem": 1, "zarvelTrackStatus": 2}, {"idItem": 2},
        {"idItem": 3, "zarvelTrackStatus": 2}])")));
    // The 5 comes from step 1. Step 3 has the same status and a 9, but it is of another track type
    // and isn't taken. The two reward types without any step fall back to 1 and 0.
    EXPECT_EQ(bag.GetCurrentLevel(RewardType::OBJECT_LEVEL), 5);
    EXPECT_EQ(bag.GetCurrentLevel(RewardType::COLOR_LEVEL), 1);
    EXPECT_EQ(bag.GetCurrentLevel(RewardType::ROOM), 0);

    EXPECT_FALSE(bag.CanEditWallSocles());
    // Level 4 is step 3. The status 2 it was read with is not yet UNLOCKED, so it didn't permit
    // editing.
    bag.GetElementByLevel(4)->zarvelTrackStatus = ZarvelTrackStatus::UNLOCKED;
    EXPECT_TRUE(bag.CanEditWallSocles());
    GameData::ReInitialize();
    EXPECT_FALSE(GameData::zarvelTrackBag().CanEditWallSocles()) << "another account has its own";
}

TEST_F(Bags, FriendsFollowThePushesAboutThem) {
    // Has to be set first, since a push names two users and the player may be either of them.
    GameData::userInformation().userId = "me";
    const auto user = [](std::string id) {
        return std::make_shared<FriendlistUserInformation>(id, "[" + id + "]", 0);
    };
    // A null id leaves that side of the push without a user.
    const auto push = [&](const char* id, const char* send, const char* received) {
        Deliver(IncomingFriendlistChange(id, send ? user(send) : nullptr,
                                         received ? user(received) : nullptr));
    };
    // In this order: friends, requests sent, requests received.
    const auto lists = [] {
        return std::vector{Keys(GameData::friendsBag()), Keys(GameData::friendsRequestsSentBag()),
                           Keys(GameData::friendsRequestsReceivedBag())};
    };
    using Lists = std::vector<std::vector<std::string>>;
    push("friendlistAddFriendSent", nullptr, "ann");
    push("friendlistAddFriendReceived", "bob", nullptr);
    EXPECT_EQ(lists(), (Lists{{}, {"ann"}, {"bob"}}));
    // The player withdraws his own request, so ann leaves the requests sent.
    push("friendlistCancelRequest", "me", "ann");
    EXPECT_EQ(lists(), (Lists{{}, {}, {"bob"}}));
    push("friendlistNewFriend", "bob", "me");
    // Neither side is the player, so ann and cid must not appear in any list.
    push("friendlistNewFriend", "ann", "cid");
    EXPECT_EQ(lists(), (Lists{{"bob"}, {}, {}})) << "he no longer asks";
    EXPECT_TRUE(GameData::friendsBag().FindUserByUserName("bob"));
    push("friendlistDeleteFriend", "me", "bob");
    EXPECT_EQ(lists(), (Lists{{}, {}, {}}));
}
