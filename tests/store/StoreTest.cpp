/*
 * Tests the store and its workshop through their panels: choosing, buying, filtering by tags,
 * crafting and closing. A test changes the catalogs, bags or player first, then opens the store on
 * a tab, chooses a card and taps a button, and compares the bag, the coins or the texts with what
 * they were. Where a purchase must stay unanswered, the server is taken away after the store is
 * open, and the test delivers the answer itself. The cards and the list that Shown returns have
 * the same order, so one index serves for both.
 */
#include "rooms/hud/Fixture.h"

#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/ObjectsBag.h"
#include "data/catalogs/TagUtils.h"
#include "engine/ui/Button.h"
#include "protocol/store/Purchases.h"
#include "protocol/user/GivePrize.h"
#include "store/UI_CatalogManager.h"
#include "store/UI_CatalogPreviewObjectManager.h"
#include "store/UI_CatalogWorkshopManager.h"
#include "store/UI_CatalogWorkshopPanelSelectItem.h"
#include "support/AnalyticsCapture.h"

using namespace engine;
using testing::HasSubstr;

// A player in the store, with 1000 coins of each kind, full energy and some materials.
class StoreTest : public RoomHudTest {
protected:
    StoreTest() {
        // EXPECT and not ASSERT, because a fatal assertion returns from its function, which a
        // constructor does not allow.
        EXPECT_TRUE(GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents()));
        EXPECT_TRUE(GameData::craftFormulaCatalog().Initialize(
            LocalCatalog::GetCraftingFormulasForObjects()));
        GameData::componentBag().Initialize(LocalBag::GetBagComponents());
        InitLanguages::Load(ContentPath("language"));
        // Later checks compare English texts, such as "Store / Lamps" and "locked".
        Qelm_Language::SetCurrentLanguage("EN");
        user().coins = user().silverCoins = 1000;
        user().energy = 100;
    }
    static UserInformation& user() { return GameData::userInformation(); }

    UI_CatalogManager& Open(ItemType tab) {
        Enter(0);
        auto* panel = UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::CATALOG, tab);
        Step(0.3f);
        return *dynamic_cast<UI_CatalogManager*>(panel);
    }
    static std::vector<AbstractCatalogItem*> Shown(const UI_AbstractCatalog& catalog) {
        // One entry for each card, in the order of the cards: Shown(catalog)[2] is the item that
        // Choose(catalog, 2) taps.
        std::vector<AbstractCatalogItem*> items;
        for (const auto& card : catalog.cards()) {
            items.push_back(card.itemData());
        }
        return items;
    }
    void Choose(const UI_AbstractCatalog& catalog, int card) {
        SceneObject& object = catalog.GetCardByIndex(card)->object();
        // Tap finds its target by name, and the cards share theirs. The chosen one gets a name of
        // its own for the tap and then the common one back, so that the next call finds only its
        // own card.
        object.SetName("chosen");
        Tap("chosen");
        object.SetName("card");
    }
    bool CanBuy() { return The<Button>("_buyPanel/_buttonBuy").interactable(); }
    bool IsWaiting() { return Object("_loadingPanel").isActive(); }
    std::string Message() { return TextOf("UI_MsgPanelManager/_txtDescription"); }
};

TEST_F(StoreTest, FurnitureIsBoughtAsOftenAsOneLikesAndPaintsOnce) {
    UI_CatalogManager& store = Open(ItemType::OBJECT);
    const int before = GameData::objectBag().GetAmountItems();
    Choose(*store.GetCatalog(ItemType::OBJECT), 2);
    const std::string name = Shown(*store.GetCatalog(ItemType::OBJECT))[2]->nameItem;
    EXPECT_EQ(TextOf("_buyPanel/_txtItemName"), name);
    Tap("_buyPanel/_buttonBuy");
    Tap("_buyPanel/_buttonBuy");
    // Both taps count, unlike for the paints below: the same furniture can be owned more than
    // once.
    EXPECT_EQ(GameData::objectBag().GetAmountItems(), before + 2);
    // What was bought last stands at the front of the bag.
    EXPECT_EQ(GameData::objectBag().items().front()->getObjCat()->nameItem, name);

    for (const ItemType tab : {ItemType::COLOR, ItemType::TEXTURE, ItemType::STICKER}) {
        store.GetTabManager().SetTab(static_cast<int>(tab));
        Step(0.2f);
        Choose(*store.GetCatalog(tab), 5);
        const int id = Shown(*store.GetCatalog(tab))[5]->idItem;
        // If the player owned it already, the checks after the purchase would prove nothing.
        ASSERT_FALSE(ItemBag::GetItemFromBag(tab, id));
        Tap("_buyPanel/_buttonBuy");
        EXPECT_TRUE(ItemBag::GetItemFromBag(tab, id)) << EnumName(tab);
        // Once it is owned, the button is off and the card has its check mark, while the item
        // stays chosen.
        EXPECT_FALSE(CanBuy()) << EnumName(tab);
        const auto& card = store.GetCatalog(tab)->GetCardByIndex(5)->object();
        EXPECT_TRUE(card.FindBelow("_okCheckContainer")->isActive()) << EnumName(tab);
    }
}

TEST_F(StoreTest, LeavesTheBagItsButtonToTheStore) {
    Enter(0);
    // The bag is opened again after the store, to see that its plus button has outlasted the
    // change of panels.
    for (const auto panel : {UI_ElementType::BAG, UI_ElementType::CATALOG, UI_ElementType::BAG}) {
        UI_SystemManager::Instance().Open(panel);
        Step(0.3f);
    }
    EXPECT_TRUE(IsShown("_bagObjectManager/_bagBtnPlus"));
}

TEST_F(StoreTest, ScrollingByHalfACardChoosesNothing) {
    const auto& list = *Open(ItemType::OBJECT).GetCatalog(ItemType::OBJECT);
    const std::string chosen = TextOf("_buyPanel/_txtItemName");
    const auto* card = list.GetCardByIndex(5)->GetComponent<RectTransform>();
    // The finger goes from the middle of the card to its edge, half a height away. That is a drag,
    // so letting go there must not count as a tap on the card.
    const Vec2 from = card->ScreenRect().Center(), to = from + Vec2(0, card->Height() / 2);
    auto& input = world.System<Input>();
    for (const auto& [phase, at] : {std::pair(Touch::Phase::Began, from),
                                    {Touch::Phase::Moved, to},
                                    {Touch::Phase::Ended, to}}) {
        input.FeedTouch(0, phase, at);
        // Each phase gets a step of its own, so that the press, the move and the release are not
        // taken in at once.
        Step(0.1f);
    }
    EXPECT_EQ(TextOf("_buyPanel/_txtItemName"), chosen);
}

TEST_F(StoreTest, NothingIsBoughtWithoutCoinsOrAgainstTheServersWill) {
    UI_CatalogManager& store = Open(ItemType::STICKER);
    const UI_AbstractCatalog& stickers = *store.GetCatalog(ItemType::STICKER);
    const int price = Shown(stickers)[4]->GetCurrentPrice();
    // The limit is tested from both sides: with price - 1 the button is off, with exactly price it
    // is on.
    user().silverCoins = price - 1;
    Choose(stickers, 4);
    EXPECT_FALSE(CanBuy()) << "one coin short";
    user().silverCoins = price;
    // Setting the coins alone tells the open store nothing. This announces the new total and the
    // gain of 1, and the button has to follow without the card being chosen again.
    ShowNumbers({{user().userId, UserStatistic::SILVER_COINS, price, 1}});
    EXPECT_TRUE(CanBuy()) << "a coin has come while the store is open";

    // A server that takes its time, and then refuses.
    Qelm_Multiuser::Instance().SetInstanceMultiuser(nullptr);
    Tap("_buyPanel/_buttonBuy");
    EXPECT_TRUE(IsWaiting());
    // The answer carries the id of the order, by which the store knows that its own purchase was
    // refused.
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(
        IncomingGeneralTrama(OutputCatalogBuyItem::Id, Qelm_TramaResult::OPERATION_ERROR));
    EXPECT_FALSE(IsWaiting());
    EXPECT_TRUE(CanBuy()) << "it can be tried again";
    EXPECT_FALSE(GameData::stickerBag().GetItemById(Shown(stickers)[4]->idItem));
}

TEST_F(StoreTest, ReportsWhatWasOrderedWhateverIsShownByThen) {
    UI_CatalogManager& store = Open(ItemType::OBJECT);
    AnalyticsCapture analytics;
    Choose(*store.GetCatalog(ItemType::OBJECT), 2);
    const std::string name = Shown(*store.GetCatalog(ItemType::OBJECT))[2]->namePrefab;
    Qelm_Multiuser::Instance().SetInstanceMultiuser(nullptr);
    Tap("_buyPanel/_buttonBuy");
    // The store is closed and opened on another tab before the answer comes. A report made from
    // what is chosen by then would name a colour, not the furniture that was ordered.
    store.Close();
    store.OpenWithParameters(ItemType::COLOR);
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(
        IncomingGeneralTrama(OutputCatalogBuyItem::Id, Qelm_TramaResult::OPERATION_SUCCEED));
    EXPECT_THAT(analytics.events(), testing::Contains(HasSubstr("itemName=" + name)));
}

TEST_F(StoreTest, WhatIsAboveThePlayersLevelComesLastAndOnlyToLookAt) {
    for (StickerCatalogItem* sticker : GameData::stickerCatalog().rows()) {
        // Only the stickers with ids below 10 stay in the list. This and the level below are set
        // before the store opens and builds its cards.
        sticker->activeInCatalog = sticker->idItem < 10;
    }
    AbstractCatalogItem& late = *GameData::stickerCatalog().GetItem(6);
    late.level = 12;
    const UI_AbstractCatalog& stickers = *Open(ItemType::STICKER).GetCatalog(ItemType::STICKER);
    const int last = stickers.GetAmountElements() - 1;
    // Sticker 6 is one of those that stay, and its level of 12 is what puts it behind the others.
    ASSERT_EQ(Shown(stickers).back(), &late);
    const auto levelOf = [&](int card) {
        return stickers.GetCardByIndex(card)->object().FindBelow("_level");
    };
    EXPECT_FALSE(levelOf(0)->isActive());
    EXPECT_TRUE(levelOf(last)->isActive());
    EXPECT_EQ(levelOf(last)->FindBelow("_txtLevel")->GetComponent<Label>()->shownText(), "12");
    Choose(stickers, last);
    // The button can still be tapped for a locked item: it explains itself with a message, and no
    // order is sent.
    Tap("_buyPanel/_buttonBuy");
    EXPECT_THAT(Message(), HasSubstr("locked"));
    EXPECT_FALSE(IsWaiting());
    EXPECT_FALSE(GameData::stickerBag().GetItemById(late.idItem));
}

TEST_F(StoreTest, TagsNarrowTheListDownAndASecondTapTakesThemBack) {
    UI_CatalogManager& store = Open(ItemType::COLOR); // begins on a tab without sub-tags
    store.GetTabManager().SetTab(static_cast<int>(ItemType::OBJECT));
    UI_AbstractCatalog& objects = *store.GetCatalog(ItemType::OBJECT);
    const auto expectOnly = [&](std::vector<int> allowed) {
        // An empty list would pass the loop without checking anything.
        ASSERT_GT(objects.GetAmountElements(), 0);
        for (const AbstractCatalogItem* item : Shown(objects)) {
            const auto& tags = *static_cast<const ObjectCatalogItem&>(*item).tags;
            EXPECT_TRUE(TagUtils::HasMatchingTags(tags, allowed)) << item->nameItem;
        }
    };
    const auto tap = [&](const char* strip, int tag) {
        // Setting the tab that is already set stands for the second tap on it.
        The<Qelm_TabManager>(strip).SetTab(tag);
        Step(0.2f);
    };
    // Kept to compare at the end, when the same items must be back in the same order.
    const std::vector<AbstractCatalogItem*> all = Shown(objects);
    tap("objects/_principalTabManager", 1);
    expectOnly({10, 11, 12, 13, 14});
    // Sub-tabs count from 0 within the principal tag: of 10 to 14, number 2 is tag 12.
    tap("objects/_subTabManager", 2);
    expectOnly({12});
    EXPECT_EQ(Shown(objects).front()->idItem, 1053) << "promoted";
    EXPECT_EQ(TextOf("_txtTitleCatalog"), "Store / Lamps");
    // Taking back the sub-tag leaves the principal one in force, so all five tags are allowed
    // again. Only the second tap on the principal tag brings back the whole list.
    tap("objects/_subTabManager", 2);
    expectOnly({10, 11, 12, 13, 14});
    tap("objects/_principalTabManager", 1);
    EXPECT_EQ(Shown(objects), all);
}

TEST_F(StoreTest, TheWorkshopTurnsMaterialsIntoFurniture) {
    Enter(0);
    UI_SystemManager::Instance().Open(UI_ElementType::CATALOG_WORKSHOP);
    Step(0.3f);
    auto& workshop = The<UI_CatalogWorkshopManager>("workshop");
    ASSERT_TRUE(workshop.isOpen()) << "with the store around it";
    const CraftFormulaCatalogItem& formula = *workshop.GetCraftFormulaCatalogItem();
    const CraftFormulaUnit& unit = formula.listCraftFormula.front();
    // Looks the material up anew on each call, so it gives the amount at that moment.
    const auto owned = [&] { return GameData::componentBag().GetItemById(unit.idItem)->amount(); };
    const int before = owned();

    Tap("_craftPanel/_buttonBuy");
    // Crafting takes a while, so the bags are compared only after two seconds.
    Step(2);
    EXPECT_EQ(owned(), before - unit.amount);
    EXPECT_EQ(GameData::objectBag().items().front()->getObjCat(), formula.objCat);

    GameData::componentBag().GetItemById(unit.idItem)->SetAmount(unit.amount - 1);
    // The amount was changed behind the panel's back, so the preview has to read it again before
    // the tap.
    workshop.GetPreviewObjectManager().UpdatePreviewObject();
    Tap("_craftPanel/_buttonBuy");
    // One unit is lacking, and the message says how many. A failed attempt uses up nothing.
    EXPECT_THAT(Message(), HasSubstr("1 "));
    EXPECT_EQ(owned(), unit.amount - 1);

    GameData::componentBag().GetItemById(unit.idItem)->SetAmount(unit.amount);
    // The materials are enough again, so energy is all that can stop the crafting now. It opens
    // the energy panel in place of a message.
    user().energy = 1;
    UI_SystemManager::Instance().HideMessage();
    workshop.GetPreviewObjectManager().UpdatePreviewObject();
    Tap("_craftPanel/_buttonBuy");
    EXPECT_TRUE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::ENERGY_PANEL));
    EXPECT_EQ(owned(), unit.amount);
}

// The recipe takes two seats of any kind and a wooden chair.
TEST_F(StoreTest, ThePlayerChoosesWhatIsUsedUp) {
    // This is the catalog's own row, not a copy, so the workshop opens with the changed recipe.
    CraftFormulaCatalogItem& formula = *GameData::craftFormulaCatalog().GetItem(1164);
    constexpr int Seat = 6, WoodenChair = 33;
    formula.listCraftFormula = {{.itemType = ItemType::TAG, .idItem = Seat, .amount = 2},
                                {.itemType = ItemType::TAG, .idItem = WoodenChair, .amount = 1}};
    BagItems chairs;
    for (const char* id : {"a", "b", "c", "d"}) {
        // Four chairs of the same kind, told apart by their ids alone. Any of them fits both parts
        // of the recipe, so the two rows compete for them.
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName("Chair_j");
        chairs.push_back(
            std::make_shared<ObjectBagItem>(row, id, row.materialInstance, row.extraPropsDefault));
    }
    chairs.back()->enable = false; // the room's bag has disabled it during a visit
    GameData::objectBag().Initialize(chairs);
    auto& workshop = static_cast<UI_CatalogWorkshopManager&>(
        *Open(ItemType::COMPONENT).GetCatalog(ItemType::COMPONENT));
    ASSERT_EQ(workshop.GetCraftFormulaCatalogItem(), &formula) << "promoted";
    Tap("_craftPanel/_buttonBuy");

    auto& panel = The<UI_CatalogWorkshopPanelSelectItem>("_panelSelectionItems");
    const auto rows = panel.object().GetComponentsBelow<UI_CatalogWorkshopSelectItemManager>();
    const auto chosen = [&](int row) {
        std::string ids;
        // Joins the ids in the order of choice: a and then b gives "ab", and nothing chosen gives
        // an empty text.
        for (const BagItem& item : rows[row]->GetObjectsSelected()) {
            ids += item->getIdForHashTable();
        }
        return ids;
    };
    const auto tap = [&](int row, int card) {
        SceneObject& object = rows[row]->GetCardByIndex(card)->object();
        object.SetName("chosen");
        Tap("chosen");
        object.SetName("card");
    };
    // The panel fills the rows by itself: the first takes a and b, and the second skips these and
    // takes c.
    EXPECT_EQ(chosen(0) + "+" + chosen(1), "ab+c");
    // Card 3 is d. The row holds two, so a, which was chosen first, makes way.
    tap(0, 3);
    EXPECT_EQ(chosen(0) + "+" + chosen(1), "bd+c") << "in place of the first";
    // Card 2 is c, which the other row holds. It moves over and pushes b out, which leaves the
    // second row empty and the recipe incomplete.
    tap(0, 2);
    EXPECT_EQ(chosen(0) + "+" + chosen(1), "cd+") << "not both";
    EXPECT_FALSE(The<Button>("_btnCraft").interactable());
    // Card 0 is a, free since d took its place. Now a, c and d are used up, and b remains.
    tap(1, 0);
    Tap("_btnCraft");
    EXPECT_FALSE(panel.isOpen());
    EXPECT_FALSE(GameData::objectBag().GetItemById("a"));
    EXPECT_TRUE(GameData::objectBag().GetItemById("b"));
    // Four chairs less three, plus the one that was made.
    EXPECT_EQ(GameData::objectBag().GetAmountItems(), 2) << "the other, and the new one";
}

TEST_F(StoreTest, TheWorkshopBeginsWithWhatCanBeMadeNow) {
    // Without this material some recipes may be out of reach, which gives the order something to
    // sort.
    GameData::componentBag().GetItemById(0)->SetAmount(0);
    auto& catalog = *Open(ItemType::COMPONENT).GetCatalog(ItemType::COMPONENT);
    const auto rank = [](const AbstractCatalogItem* item) {
        const auto& formula = static_cast<const CraftFormulaCatalogItem&>(*item);
        // False comes before true, so enabled items lead, then those whose components are at hand,
        // and lower levels come first among equals.
        return std::tuple(!formula.objCat->enable, !formula.hasComponentsToCraft,
                          formula.objCat->level);
    };
    const auto items = Shown(catalog);
    // The first item is left out, because a promoted one stands there whatever its rank; it still
    // has to be one that can be made.
    EXPECT_TRUE(std::ranges::is_sorted(items.begin() + 1, items.end(), {}, rank));
    const CraftFormulaCatalog& formulas = GameData::craftFormulaCatalog();
    EXPECT_TRUE(formulas.IsItemAvailableToCraft(items[0]->idItem));

    EXPECT_TRUE(formulas.IsAnyItemAvailableToCraft());
    for (const CraftFormulaCatalogItem* formula : formulas.rows()) {
        // The materials are untouched, but now each product is above the player's level.
        formula->objCat->level = 1000;
    }
    EXPECT_FALSE(formulas.IsAnyItemAvailableToCraft()) << "of what use are parts alone?";
}

TEST_F(StoreTest, ItClosesAsAWholeAndOpensOnTheTabThatIsAskedFor) {
    UI_CatalogManager& store = Open(ItemType::TEXTURE);
    EXPECT_TRUE(store.GetCatalog(ItemType::TEXTURE)->isOpen());
    // Back returns true when it has closed something. The second press finds the store closed and
    // returns false, which leaves the key to others.
    EXPECT_TRUE(store.OnAndroidBackButtonPressed());
    EXPECT_FALSE(store.GetCatalog(ItemType::TEXTURE)->isOpen());
    EXPECT_FALSE(store.GetPreviewObject().isOpen());
    EXPECT_FALSE(store.OnAndroidBackButtonPressed());

    Tap("iconCatalog");
    Step(0.5f); // it slides in
    // No tab is asked for here, so the store opens on furniture and not on the textures it was
    // closed with.
    EXPECT_TRUE(store.GetCatalog(ItemType::OBJECT)->isOpen());
    Tap("UI_CatalogManager/_btnClose");
    EXPECT_FALSE(store.isOpen());
}
