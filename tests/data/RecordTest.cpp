/*
 * Reads records from JSON through FromTrama and ListFromTrama and checks what becomes of good,
 * incomplete and bad ones. The tests show where a fault costs the whole record, where it costs one
 * entry, and where a default steps in. Some records lean on catalog rows, so those tests fill
 * GameData first and read afterwards. A few go on to write a record back or to ask the object that
 * was read for values worked out from it.
 */
#include "Fixture.h"

#include "data/ConfigWithClient.h"
#include "data/PrizeBundleData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/outside/DropsAndRankings.h"
#include "data/outside/Stations.h"
#include "data/players/UserInformation.h"
#include "data/players/UserStatisticInformation.h"
#include "data/rooms/GameRoomParameters.h"
#include "data/rooms/RoomData.h"
#include "data/rooms/RoomInformation.h"

using testing::ElementsAre;
using testing::IsEmpty;

class Records : public DataTest {};

TEST_F(Records, ABadRecordIsLoggedAndSkipped) {
    // Three of the six entries fail: a color with a "#", an id that is text, and a bare number.
    // The ids 1, 6 and 7 remain, in their order.
    const auto rows = ListFromTrama<ColorCatalogItem>(Array(R"([
        {"idItem": 1, "color": "FF8000", "tags": {":ints": [4]}},
        {"idItem": 2, "color": "#FF8000"},
        {"idItem": "three", "color": "FF8000"},
        5,
        {"idItem": 6, "color": "000000"},
        {"idItem": 7, "color": "000000", "tags": null}])"));
    ASSERT_EQ(rows.size(), 3u);
    // The middle pair of FF8000 is hexadecimal 80, which is 128 of 255.
    EXPECT_FLOAT_EQ(rows[0].color.g, 128 / 255.0f);
    EXPECT_THAT(*rows[0].tags, ElementsAre(4));
    EXPECT_EQ(rows[1].idItem, 6);
    // Row 6 has no tags and row 7 has null; both read as no value, which differs from an empty
    // list.
    EXPECT_FALSE(rows[1].tags || rows[2].tags) << "absent is not empty";
    // Each of the three bad entries leaves two lines, one from reading the record and one from the
    // list that skips it.
    EXPECT_EQ(log.lines.size(), 6u);
    EXPECT_TRUE(log.Has("className:ColorCatalogItem:FromTrama\n msg:\n error:"));
    EXPECT_TRUE(log.Has("className:ColorCatalogItem:ListFromTrama\n msg:Invalid idItem:2\n"));
}

TEST_F(Records, WhatIsWrittenReadsBack) {
    // The time stamp doesn't fit into 32 bits, so it would come back changed if it were cut on the
    // way.
    const DropSystemDropInstanceData drop{1, 2, "Drop", "point3", 10, 1234567890123};
    EXPECT_EQ(FromTrama<DropSystemDropInstanceData>(ToTrama(drop)), drop);
}

TEST_F(Records, AnObjectRowKeepsThePlacesOfItsParts) {
    const auto row = FromTrama<ObjectCatalogItem>(Object(R"(
        {"idItem": 7, "namePrefab": "Chair", "tiles": "0,0,0,2", "objectType": 4,
         "materialObjCat": [{"idItem": 0, "surfaceType": 1}, {"idItem": "x"}, {"idItem": 2}],
         "materialInstance": [{"idItem": 0}, {"idItem": 1, "colorId1": "x"}, {"idItem": 2}],
         "extraProps": [{"type": "chg_state_on_tap",
                         "extraPropState": [{}, {"extraPropTiles": "0,0,0,2;0,1,0,2"}]}]})"));
    ASSERT_TRUE(row);
    // The middle part can't be read but keeps its slot as an inactive one. Without it the part
    // with id 2 would move to index 1 and no longer match its look.
    ASSERT_EQ(row->materialStruct.size(), 3u);
    EXPECT_TRUE(row->materialStruct[1].inactive && row->materialStruct[1].isUnreadable());
    EXPECT_EQ(row->materialStruct[2].id, 2);
    // The middle look has a color that is text. It has a slot in memory too, but is left out when
    // the list is written, so two of three remain.
    EXPECT_EQ(ListToTrama(row->materialInstance).size(), 2u) << "an empty slot is never sent";

    // An unreadable property fails the row.
    EXPECT_FALSE(
        FromTrama<ObjectCatalogItem>(Object(R"({"idItem": 7, "extraProps": [{"type": 5}]})")));
}

TEST_F(Records, PlacedObjects) {
    Fill(GameData::objectCatalog(), {5, 6});
    auto& door = *GameData::objectCatalog().GetItem(5);
    door.tilesString = "0,0,0,2";
    // The first state has no tiles of its own, and the second covers two.
    door.extraProps = {{"open", "", {{}, {"", "0,0,0,25;1,0,0,25"}}, ""}};
    door.materialInstance = {{.id = 1, .colorId1 = 7}, {.id = 2, .colorId1 = 8}};
    auto objects = ListFromTrama<RoomObjectData>(Array(R"([
        {"idItem": 5, "idInstance": "a", "userId": "u", "position": "1,2,3,11", "flip": 9,
         "extraProps": [{"type": "open", "extraPropState": 1}],
         "materialInstance": [{"idItem": 1, "colorId1": 3, "txtId": 0, "stckId": 0}]},
        {"idItem": 99, "position": "1,2,3,0"},
        {"idItem": 6, "position": "1,2,3"}])"));
    // Only the first entry is kept: 99 has no row in the catalog, and the position of the third
    // has three numbers instead of four.
    ASSERT_EQ(objects.size(), 1u);
    EXPECT_TRUE(log.Has("Invalid idItem:99"));
    RoomObjectData& object = objects[0];
    EXPECT_EQ(object.flip, FlipTypes::G0) << "no such turn";
    EXPECT_EQ(object.materialInstance[0].colorId1, 3);
    // The looks are matched by id. The record sends one for id 1, so 3 replaces the row's 7, while
    // id 2 keeps the row's 8.
    EXPECT_EQ(object.materialInstance.at(1).colorId1, 8) << "left out: as the row has it";
    object.materialInstance.clear();
    // The record set state 1, so the footprint is that state's two tiles.
    EXPECT_EQ(object.GetCurrentTiles().size(), 2u);
    object.extraProps[0].currentState = 7;
    EXPECT_EQ(object.GetCurrentTiles().size(), 1u) << "a state that is none: the row's footprint";
    // The copy is written with the last number of its position at 0, where the record had 11. The
    // looks were cleared above, so their list is empty.
    EXPECT_EQ(
        ToTrama(object.Duplicate()),
        Object(
            R"({"idInstance":"a","idItem":5,"position":"1,2,3,0","flip":0,"timeStamp":{":long":0},"addExperience":false,"materialInstance":[]})"));
}

TEST_F(Records, RoomsWithoutGeometryAreTheBuiltInOnes) {
    // This is the built-in room that a record with the same id can fall back on.
    GameData::roomDataCatalog().Initialize({{.idRoom = 1000, .maxUsers = 40}});
    const auto read = [](const char* json) {
        const auto object = Object(json);
        return FromTrama<RoomData>(object);
    };
    // The record says nothing about geometry, so the built-in room is taken whole and the 3 users
    // it names are ignored. Id 999 has no such room, and reading fails.
    EXPECT_EQ(read(R"({"roomId": 1000, "roomMaxUsers": 3})")->maxUsers, 40);
    EXPECT_FALSE(read(R"({"roomId": 999})"));
    const auto told =
        read(R"({"roomId": 1000, "startZoom": 8.0, "roomMaxUsers": 3, "initGridx": 4})");
    // With geometry in the record its own values count, and the built-in room's 40 users don't.
    EXPECT_EQ(told->maxUsers, 3);
    EXPECT_EQ(told->initialPosition, (Tile{4, 0, 0}));
}

TEST_F(Records, RoomNames) {
    // In scene 2 a name with one underscore and a number is split: 0 is hidden and 3 is shown
    // after a dash. A suffix that isn't a number, a second underscore or scene 0 leaves the name
    // as it is.
    for (auto [name, scene, shown] : {std::tuple{"Forest_0", 2, "Forest"},
                                      {"Forest_3", 2, "Forest - 3"},
                                      {"Forest_x", 2, "Forest_x"},
                                      {"A_B_1", 2, "A_B_1"},
                                      {"Forest_3", 0, "Forest_3"}}) {
        EXPECT_EQ(TypeScene::GetRoomName(name, scene), shown);
    }
    EXPECT_TRUE(RoomInformation{.roomIdInstance = "x-M_gMCZXhRKzc9g4pHYQy"}.IsLabRoom());
}

TEST_F(Records, TheClientConfiguration) {
    // The extra text goes in just before the closing brace, so it has to begin with a comma. A
    // record that can't be read makes value() throw, which fails the test.
    const auto read = [](const std::string& more) {
        const auto object = Object(R"({"energyFull": 100, "experiencesToLevelUp": [10, 20],
                                       "seasonalEventId": {":ints": [1, 3]})" +
                                   more + "}");
        return FromTrama<ConfigWithClient>(object).value();
    };
    const ConfigWithClient config = read("");
    EXPECT_TRUE(config.ready);
    EXPECT_THAT(config.activeSeasonalEvents,
                ElementsAre(SeasonalEventId::HALLOWEEN, SeasonalEventId::CHRISTMAS));
    // The level is an index into [10, 20], so level 1 gives 20. A level of -1 gives the last
    // entry, and an empty list gives 0.
    EXPECT_EQ(config.GetExperienceToLevelUpFromLevel(1), 20);
    EXPECT_EQ(config.GetExperienceToLevelUpFromLevel(-1), 20);
    EXPECT_EQ(ConfigWithClient().GetExperienceToLevelUpFromLevel(3), 0);

    ObjectCatalogItem item;
    item.price = 250;
    EXPECT_EQ(config.GetEnergyRequiredToCraftItem(item), 30);
    EXPECT_EQ(
        read(R"(, "energyRequiredForCraft": {":ints": [5, 9]})").GetEnergyRequiredToCraftItem(item),
        9);
    // An empty list counts like a missing one: the result is 30, as without the setting, and not
    // the 9 from the list above.
    EXPECT_EQ(
        read(R"(, "energyRequiredForCraft": {":ints": []})").GetEnergyRequiredToCraftItem(item),
        30);
    // With these tags the item costs no energy, whatever its price.
    item.tags = {7, 41};
    EXPECT_EQ(config.GetEnergyRequiredToCraftItem(item), 0);

    // Without the levels and the seasonal events the configuration as a whole fails, and no
    // half-filled one is returned.
    const auto incomplete = Object(R"({"energyFull": 100})");
    EXPECT_FALSE(FromTrama<ConfigWithClient>(incomplete));
    EXPECT_TRUE(log.Has("ConfigWithClient:FromTrama"));
}

TEST_F(Records, ThePlayer) {
    const auto object = Object(R"({"userId": "u", "providerType": "gOOgle", "coins": 5,
                                   "onboardingStatus": {"tutorialVersion": "x"}})");
    auto user = FromTrama<UserInformation>(object).value();
    EXPECT_TRUE(user.ready);
    // Upper and lower case don't matter in the provider's name.
    EXPECT_EQ(user.providerType, ProviderType::GOOGLE);
    // The tutorial version is text and can't be read, so the status falls back to its default
    // while the rest of the player is kept.
    EXPECT_EQ(user.onboardingStatus, OnboardingStatus()) << "never keeps the player out";
    EXPECT_FALSE(user.skin);
    EXPECT_EQ(user.GetCoinsByCurrency(0), 5);
    // A currency that isn't known gives 0 coins and a line in the log.
    EXPECT_EQ(user.GetCoinsByCurrency(2), 0);
    EXPECT_TRUE(log.Has("Invalid currencyType\n error:currencyType:2"));

    user.Apply({"u", UserStatistic::DISABLE_TRADES, 2, 0});
    user.Apply({"u", static_cast<UserStatistic>(5), 99, 0});
    EXPECT_TRUE(user.disableTrades);

    user.userSecretCodes.Initialize({"Some-code"});
    // One used code among those given is enough, but its case must match, as the next line shows.
    EXPECT_TRUE(user.userSecretCodes.HasUsedParkCode({"other", "Some-code"}));
    EXPECT_FALSE(user.userSecretCodes.HasUsedParkCode({"some-code"}));
}

TEST_F(Records, Prizes) {
    Fill(GameData::componentCatalog(), {3});
    const auto prizes = ListFromTrama<PrizeBundleData>(Array(R"([
        {"taskRewardType": 5, "objects": [{"itemType": 1, "idItem": 3, "amount": 2}, {"itemType": 5}],
         "userStatistics": [{"userId": "u", "userStatisticId": 0, "userStatisticVariation": 7}]},
        {"taskRewardType": "x"},
        {"taskRewardType": 1}])"));
    // The entry whose type is text is dropped. An item that can't be read costs only itself: the
    // first prize keeps its component and loses the other item, which is logged.
    ASSERT_EQ(prizes.size(), 2u);
    EXPECT_EQ(prizes[0].listBagItems.size(), 1u);
    // The variation is searched by statistic; number 0 in the record is COINS.
    EXPECT_EQ(UserStatisticInformation::GetVariationById(UserStatistic::COINS,
                                                         prizes[0].listUserStatisticInformation),
              7);
    EXPECT_TRUE(prizes[1].IsCoinReward());
    EXPECT_TRUE(log.Has("bagItem == null"));
}

TEST_F(Records, GameRooms) {
    const auto parameters = GameRoomParameters::GetFactoryFromTrama(Object(R"(
        {"roomId": 500, "gameRoomState": 2,
         "gameRoomParams": {"tiles": [{"idInstance": "t", "state": 4}]}})"));
    // The room's id decides which kind of parameters is made, and 500 gives the tiles floor. This
    // pointer doesn't own them, so it is valid only as long as the result above.
    const auto* tiles = dynamic_cast<const TilesFloorParameters*>(parameters.get());
    ASSERT_TRUE(tiles);
    EXPECT_EQ(tiles->listTileData.at(0).state, TilesFloorTileData::State::Hole);
    // A room without a game and an id that can't be read both give null, so a caller can't tell
    // them apart by the result.
    EXPECT_FALSE(GameRoomParameters::GetFactoryFromTrama(Object(R"({"roomId": 3})")));
    EXPECT_FALSE(GameRoomParameters::GetFactoryFromTrama(Object(R"({"roomId": "x"})")));
}
