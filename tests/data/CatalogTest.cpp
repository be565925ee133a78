/*
 * Builds catalogs from a few hand-made rows and checks the rules their users rely on: rows keep
 * their order and address, a repeated id is refused, and updates reach rows already held. Later
 * tests go through the catalogs, managers and configuration that GameData holds, so each puts in
 * the rows or settings it needs before it asks anything. Time passes only when a test steps the
 * fixture's world, and skipped records are checked through the fixture's log.
 */
#include "Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "data/ConfigWithClient.h"
#include "data/SeasonalManager.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/DropSystemEventCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/catalogs/TagUtils.h"
#include "data/catalogs/ZarvelTrackCatalogItem.h"
#include "data/players/UserInformation.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class Catalogs : public DataTest {
protected:
    // Sets just the id and the prefab name; the other fields keep their defaults.
    static ColorCatalogItem Color(int id, std::string prefab) {
        ColorCatalogItem row;
        row.idItem = id;
        row.namePrefab = std::move(prefab);
        return row;
    }
};

TEST_F(Catalogs, KeepTheOrderInWhichRowsCame) {
    ColorCatalog catalog;
    // An empty catalog answers a random pick with null, so callers have to check the result.
    EXPECT_EQ(catalog.GetRandomItem(), nullptr);
    // The ids are out of order and two rows share a prefab name, so lookups by id, by index and by
    // name can be told apart.
    ASSERT_TRUE(catalog.Initialize({Color(7, "a"), Color(3, ""), Color(9, "a")}));
    ColorCatalogItem* row = catalog.GetItem(3);
    // A hundred more rows would make contiguous storage grow and move, which would leave the
    // pointer taken above dangling.
    for (int id = 100; id < 200; ++id) {
        EXPECT_TRUE(catalog.AddItem(Color(id, "b")));
    }
    EXPECT_EQ(catalog.GetItem(3), row) << "rows never move";
    EXPECT_EQ(catalog.GetItemByIndex(1), row);
    // There are 3 + 100 = 103 rows, so 102 is the last index and 103 is just past the end.
    EXPECT_EQ(catalog.GetItemByIndex(103), nullptr);
    EXPECT_EQ(catalog.GetItemByIndex(-1), nullptr);
    // Rows 7 and 9 are both called "a", and the one that came first wins.
    EXPECT_EQ(catalog.GetItemByPrefabName("a"), catalog.GetItem(7));
    // Row 3 has an empty prefab name, yet a search for the empty name doesn't find it.
    EXPECT_EQ(catalog.GetItemByPrefabName(""), nullptr);
    // Only the first entry gives a row: the second has the right id but another item type, and no
    // color has id 1.
    EXPECT_THAT(catalog.GetObjCatFromStructItemData(
                    {{ItemType::COLOR, 9, 1}, {ItemType::STICKER, 9, 1}, {ItemType::COLOR, 1, 1}}),
                ElementsAre(catalog.GetItem(9)));
}

TEST_F(Catalogs, AnIdThatComesTwiceLeavesItNotReady) {
    ColorCatalog catalog;
    // Initialize stops at the second 1: it returns false, and row 2 behind it doesn't get in, as
    // the list of ids shows.
    EXPECT_FALSE(catalog.Initialize({Color(1, ""), Color(1, ""), Color(2, "")}));
    EXPECT_FALSE(catalog.ready);
    EXPECT_THAT(catalog.GetArrayIds(), ElementsAre(1));
}

TEST_F(Catalogs, UpdatesRefreshTheRowsInPlace) {
    ObjectCatalog catalog;
    ObjectCatalogItem row;
    row.idItem = 1;
    row.namePrefab = "Chair";
    row.tilesString = "0,0,0,2";
    ASSERT_TRUE(catalog.Initialize({row}));
    ObjectCatalogItem& held = *catalog.GetItem(1);
    // The tiles are read once before the update, so the later check would notice a footprint that
    // is still the one from the old string.
    EXPECT_THAT(held.tiles(), SizeIs(1));

    row.namePrefab = "Other";
    row.price = 50;
    row.tilesString = "0,0,0,2;1,0,0,2";
    ObjectCatalogItem added;
    added.idItem = 2;
    // Row 1 is known and gets its new price and tiles in place, but keeps its prefab name. Row 2
    // is new and is added at the end.
    catalog.UpdateItems({row, added});
    EXPECT_THAT(held.tiles(), SizeIs(2));
    EXPECT_EQ(held.price, 50);
    EXPECT_EQ(held.namePrefab, "Chair");
    EXPECT_THAT(catalog.GetArrayIds(), ElementsAre(1, 2));
}

TEST_F(Catalogs, Prices) {
    ColorCatalogItem color;
    color.price = 19;
    color.silverPrice = 39;
    EXPECT_EQ(color.GetItemExperience(), 1);
    color.currencyType = 5; // unknown: priced in silver, but part of no sum
    EXPECT_EQ(color.GetItemExperience(), 1);
    EXPECT_EQ(AbstractCatalogItem::GetItemPrice(&color), 39);
    EXPECT_EQ(AbstractCatalogItem::GetSilverCoinsAmount({&color}), 0);
    // The emoji's price field is 5, but GetItemPrice gives 0 for it, as it does for a null item.
    EmojiCatalogItem emoji;
    emoji.price = 5;
    EXPECT_EQ(AbstractCatalogItem::GetItemPrice(&emoji), 0);
    EXPECT_EQ(AbstractCatalogItem::GetItemPrice(nullptr), 0);
}

TEST_F(Catalogs, ObjectsThatCannotStandHere) {
    // A surface type id can be added once; the second Add with id 1 is refused.
    ASSERT_TRUE(GameData::surfaceManager().Add({.id = 1, .allowSticker = true}));
    EXPECT_FALSE(GameData::surfaceManager().Add({.id = 1}));
    ObjectCatalogItem row;
    row.materialStruct = {{.id = 0, .surfaceType = 1, .materialColor = "Wood"},
                          {.id = 1, .surfaceType = 2, .materialColor = "Wood"}};
    // The first part's surface type allows stickers. Nothing here adds type 2, so one such part is
    // enough for the whole object.
    EXPECT_TRUE(row.AllowStickers());
    const auto& tinted = row.GetInvalidMaterialObjCat();
    EXPECT_TRUE(tinted[0].inactive);
    EXPECT_FALSE(tinted[1].inactive);
    EXPECT_EQ(tinted[1].materialColor, "Mat_InvalidMaterial");
    // The row still has its own material, so the tinted parts are separate from the row's parts.
    EXPECT_EQ(row.materialStruct[0].materialColor, "Wood");
}

TEST_F(Catalogs, OffersRunOut) {
    // The time left is in milliseconds: 7200000 / 1000 = 7200 seconds, or two hours.
    auto offer =
        FromTrama<BankBundleCatalogItem>(Object(R"({"timeStampLeft": {":long": 7200000}})"));
    EXPECT_EQ(offer->GetTimeRemainingToString(), "2h 0m");
    world.Step(30 * 60);
    EXPECT_EQ(offer->GetTimeRemainingToString(), "1h 30m");
    // The steps add up to 1800 + 5400 = 7200 seconds, so nothing is left, and an offer with
    // exactly no time left is no longer active.
    world.Step(90 * 60);
    EXPECT_FALSE(offer->IsTimeActive());
}

TEST_F(Catalogs, StepsOfTheTrack) {
    // The label has to exist in the current language before a description is asked for; its {0}
    // takes the price, which gives "250 gold".
    Qelm_Language::AddLanguageFromXMLString(
        "TEST", R"(<a><item key="label.xgoldCoinsReturn" value="{0} gold"/></a>)");
    Qelm_Language::SetCurrentLanguage("TEST");
    Fill(GameData::objectCatalog(), {5});
    GameData::objectCatalog().GetItem(5)->namePrefab = "Sofa";

    ZarvelTrackCatalogItem step;
    step.namePrefab = "own";
    step.price = 250;
    step.zarvelTrackType = ZarvelTrackType::NEW_ITEM;
    // The reward type is still the default here, and the picture comes from the bank's gold
    // series.
    EXPECT_EQ(step.GetSnapshotName({}), "UI_Bank_Gold_2");
    EXPECT_EQ(step.GetTextDescription(), "250 gold");
    step.rewardType = RewardType::OBJECTS;
    // For objects the picture is named after the item in the bag: id 5 leads to the row called
    // "Sofa". With an empty bag there is no name to use, and the result is empty.
    EXPECT_EQ(step.GetSnapshotName({{ItemType::OBJECT, 5, 1}}), "snapshotItem_Sofa");
    EXPECT_EQ(step.GetSnapshotName({}), "");
    step.zarvelTrackType = ZarvelTrackType::NEW_ROOM;
    EXPECT_EQ(step.GetSnapshotName({}), "own");
    step.zarvelTrackType = ZarvelTrackType::WELOCOME;
    // Joining the two texts checks in one line that both are empty.
    EXPECT_EQ(step.GetSnapshotName({}) + step.GetTextDescription(), "");
    // Languages are registered through static functions and not through the fixture, so the test
    // takes its own one out again.
    Qelm_Language::RemoveLanguage("TEST");
}

TEST_F(Catalogs, DropEventsNeedTheirTrades) {
    const auto rows = ListFromTrama<DropSystemEventCatalogItem>(Array(R"([
        {"idItem": 1, "npcTradingItems": [[{"itemType": 1, "idItem": 13, "amount": 10}], []]},
        {"idItem": 2}])"));
    ASSERT_THAT(rows, SizeIs(1));
    // The second trade is an empty list and keeps its place. The record without any trades, id 2,
    // is dropped and logged.
    EXPECT_THAT(rows[0].npcTradingItems,
                ElementsAre(ElementsAre(StructItemData{ItemType::COMPONENT, 13, 10}), IsEmpty()));
    EXPECT_TRUE(log.Has("Invalid idItem:2"));
}

// There are up to nine principal tags, and the store asks for the sub-tags of each.
TEST_F(Catalogs, EveryPrincipalTagHasAListOfSubTags) {
    GameData::SetConfig(
        {.activeSeasonalEvents = {SeasonalEventId::HALLOWEEN, SeasonalEventId::EASTER}});
    const auto& principal = *TagUtils::GetPrincipalTagDataByItemType(ItemType::OBJECT);
    const auto& sub = *TagUtils::GetSubTagDataByItemType(ItemType::OBJECT);
    // This count belongs to the two seasonal events set above.
    ASSERT_THAT(principal, SizeIs(7));
    EXPECT_EQ(principal[6].rootTagId, 44);
    // Sub-tags are found by the position of their principal tag, so the list must be at least as
    // long. A principal tag without sub-tags, such as the one at 6, still needs an empty entry.
    ASSERT_GE(sub.size(), principal.size());
    EXPECT_THAT(sub[6], IsEmpty());
    EXPECT_EQ(sub[3][4].rootTagId, -1);
    EXPECT_EQ(sub[3][5].imageIconName, "Tag_Atlas[Tag_Atlas_38]");

    // An item type without tags gives null, not an empty list, so the pointer must be checked
    // before it is used.
    EXPECT_EQ(TagUtils::GetPrincipalTagDataByItemType(ItemType::TEXTURE), nullptr);
    EXPECT_EQ(TagUtils::GetTagImageInAtlas(27), "");
    // The tag's number isn't the picture's number: tag 44 uses picture 40, and tag 27 has none.
    EXPECT_EQ(TagUtils::GetTagImageInAtlas(44), "Tag_Atlas[Tag_Atlas_40]");
    EXPECT_THAT(TagUtils::GetTagsFromPpalTag(5), IsEmpty());
}

TEST_F(Catalogs, SeasonalEvents) {
    DropSystemEventCatalogItem row;
    // The row's id is the number of the event, and its prefab name is the key under which the
    // ranking is updated below.
    row.idItem = static_cast<int>(SeasonalEventId::HALLOWEEN);
    row.namePrefab = "Halloween";
    ASSERT_TRUE(GameData::dropSystemCatalog().Initialize({row}));
    using enum SeasonalEventId;
    GameData::SetConfig({.activeSeasonalEvents = {HALLOWEEN, HALLOWEEN, NONE}});
    SeasonalManager& seasons = GameData::seasonalManager();

    // Declared before the listener, which writes to it by reference, so it is destroyed after it.
    std::vector<int> heard;
    engine::Event<const std::string&, int, int>::Handler listener{
        &seasons, [&](const std::string&, int amount, int collected) {
            heard.insert(heard.end(), {amount, collected});
        }};
    seasons.OnCollectItem += listener;
    auto& rankings = GameData::userInformation().userRankings;
    rankings.UpdateRanking("Halloween", 8);
    rankings.UpdateRanking("Halloween", 6);
    // Each update reports the new amount and the change: 8 is 8 more than nothing, then 6 is 2
    // less than 8. Handling the event twice would add further pairs.
    EXPECT_THAT(heard, ElementsAre(8, 8, 6, -2)) << "an event that is listed twice counts once";
    EXPECT_EQ(seasons.GetRankingAmount(HALLOWEEN), 6);
    EXPECT_EQ(seasons.GetRankingUiElementType(HALLOWEEN), UI_ElementType::HALLOWEEN_RANKING);
    EXPECT_EQ(seasons.GetUiElementType(CHRISTMAS), UI_ElementType::NONE);
    EXPECT_TRUE(seasons.IsThisSeasonalActive(NONE));
}
