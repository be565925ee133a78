/*
 * Pins down the contents of the built-in tables: catalogs, garments, drop events, the progression
 * track, surfaces and rooms. Most Tables tests read a table directly, while the Rooms fixture
 * first fills the object catalog and the user id, because room pieces depend on both. Rows are
 * often addressed by position, so inserting or moving one breaks expectations even when all ids
 * stay the same. Use RowOf where only the id matters.
 */
#include "offline/Fixture.h"

#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/catalogs/TaskCatalogItem.h"
#include "data/players/UserInformation.h"
#include "data/rooms/Matrix.h"
#include "data/rooms/RoomData.h"
#include "data/rooms/RoomObjectData.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"
#include "offline/tables/LocalCatalogDropSystem.h"
#include "offline/tables/LocalCatalogZarvelTrack.h"
#include "support/OwnFolder.h"

#include <fstream>

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class Tables : public OfflineTest {};

// These tests check what easily goes wrong: how many rows there are, which are hidden, and the
// exceptions.

TEST_F(Tables, ComponentsCodesAndTasks) {
    const auto components = LocalCatalog::GetCatalogComponents();
    ASSERT_EQ(components.size(), 23u);
    EXPECT_EQ(components[7].namePrefab, "Atlas_Components[Atlas_Components_8]");
    EXPECT_TRUE(components[10].activeInCatalog);
    EXPECT_FALSE(components[11].activeInCatalog);
    // The two rows share a name and differ in whether they can be used for crafting, so a name
    // alone does not identify a component.
    EXPECT_EQ(components[13].nameItem, components[14].nameItem);
    EXPECT_FALSE(components[13].isActiveForCrafting);
    EXPECT_TRUE(components[14].isActiveForCrafting);

    const auto codes = LocalCatalog::GetCatalogSecretCode();
    ASSERT_EQ(codes.size(), 13u);
    EXPECT_EQ(codes[4].silverPrice, 10);
    EXPECT_EQ(codes[7].code, "firstmoon");
    EXPECT_EQ(codes[7].amountCodes, 1000);
    EXPECT_EQ(codes[7].price, 100);

    const auto tasks = LocalCatalog::GetCatalogTasks();
    ASSERT_EQ(tasks.size(), 34u);
    // Counts through the member as a projection: 20 of the 34 rows are tutorial missions, which
    // leaves 14 ordinary tasks.
    EXPECT_EQ(std::ranges::count(tasks, true, &TaskCatalogItem::isTutorialMission), 20);
    // A list that holds a single 0 is not the same as no list: task 2 below has no parameters at
    // all.
    EXPECT_THAT(*RowOf(tasks, 11).parameters, ElementsAre(0));
    EXPECT_THAT(*RowOf(tasks, 117).parameters, ElementsAre(0));
    EXPECT_THAT(*RowOf(tasks, 14).parameters, ElementsAre(1000, 1001));
    EXPECT_FALSE(RowOf(tasks, 2).parameters);
    // The negated "or" holds only if both tasks are hidden.
    EXPECT_FALSE(RowOf(tasks, 100).activeInCatalog || RowOf(tasks, 114).activeInCatalog);
    EXPECT_EQ(RowOf(tasks, 119).tag, 1);
    EXPECT_EQ(RowOf(tasks, 119).orderInCatalog, 8);
}

TEST_F(Tables, CoinPacksAndOffers) {
    const auto bundles = LocalCatalog::GetCatalogBankBundle();
    ASSERT_EQ(bundles.size(), 16u);
    EXPECT_EQ(bundles[5].amount, 40000);
    // The tier in a name counts from 1, so position 5 is gold tier 6; position 6 then starts the
    // silver packs at tier 1.
    EXPECT_EQ(bundles[5].iapItemId, "BANK_GOLD_TIER_6");
    EXPECT_EQ(bundles[6].nameItem, "SILVER_COINS_TIER_1");
    EXPECT_EQ(bundles[6].bundleType, 1);
    EXPECT_EQ(bundles[6].iapItemId, "");
    EXPECT_EQ(bundles[11].priceString, "1,000");
    // The size includes the repeated object, so equal entries must not be merged.
    EXPECT_EQ(bundles[12].listStructItemData.size(), 14u) << "one object comes twice";
    EXPECT_EQ(bundles[12].listStructItemData.back(),
              (StructItemData{ItemType::BODY_PARTS, 702, 1}));
    EXPECT_EQ(bundles[13].listStructItemData.size(), 24u);
    // This value does not fit into 32 bits, so the field has to stay a wider type.
    EXPECT_EQ(bundles[13].timeStampEnd, 1730484000000);
    EXPECT_FALSE(bundles[14].activeInCatalog);
    EXPECT_TRUE(bundles[15].activeInCatalog);
}

// The surfaces accept the ids of the palette; the store shows the colours of the file.
TEST_F(Tables, PaletteIsThatOfTheCatalogFile) {
    const auto palette = LocalCatalog::GetCatalogColorsLocal();
    const auto colors = LocalCatalog::GetCatalogColors();
    ASSERT_EQ(palette.size(), 186u);
    // Has to stop the test when the sizes differ, because the loop uses one index for both lists.
    // The order of the rows counts too.
    ASSERT_EQ(colors.size(), palette.size());
    for (std::size_t i = 0; i < colors.size(); ++i) {
        EXPECT_EQ(palette[i].idItem, colors[i].idItem);
        EXPECT_EQ(palette[i].colorString, colors[i].colorString);
        EXPECT_EQ(palette[i].currencyType, colors[i].currencyType);
        EXPECT_EQ(palette[i].GetCurrentPrice(), colors[i].GetCurrentPrice());
    }
}

TEST_F(Tables, BodyParts) {
    const auto parts = LocalCatalogBodyParts::GetCatalogBodyParts();
    // Only a lower bound, so garments can be added without changing the test. The list of hidden
    // ones below is exact.
    ASSERT_GE(parts.size(), 60u);
    std::vector<int> hidden;
    for (const BodyPartsCatalogItem& part : parts) {
        // The hundreds of an id are its section: 405 belongs to 4, 1000 to 10, and ids below 100,
        // such as 1, to 0.
        EXPECT_EQ(static_cast<int>(part.bodySection), part.idItem / 100);
        if (!part.activeInCatalog) hidden.push_back(part.idItem);
    }
    EXPECT_THAT(hidden, ElementsAre(310, 504, 601, 702, 703, 905, 1000));
    EXPECT_EQ(RowOf(parts, 104).childName, "HEAD");
    EXPECT_EQ(RowOf(parts, 104).currencyType, CurrencySilver);
    EXPECT_EQ(RowOf(parts, 1).sexType, 2);
    EXPECT_THAT(RowOf(parts, 405).bodyPartMaterial,
                ElementsAre(BodyPartMaterial{175, 0, 0, false}, BodyPartMaterial{181, 0, 6, true}));
    // The default skin is asked for only after the manager has its parts.
    ASSERT_TRUE(GameData::bodyPartsCatalogManager().Initialize(parts));
    EXPECT_EQ(GetDefaultSkin().size(), 7u);
    EXPECT_TRUE(GetDefaultSkin()[0]);
}

TEST_F(Tables, MistakesInGarmentsAreNamed) {
    const OwnFolder folder;
    const auto file = folder / "garments.xml";
    // The stream is a temporary that closes at the end of this statement, so Read finds the
    // complete file. The opening tag is the first row of the text, which is why the first garment
    // is reported as :2:.
    std::ofstream(file) << R"(<garments>
    <garment id="300" section="TOP" model="Shirt_A" slots="32 46"/>
    <garment id="300" section="TOP" model="Shirt_A" slots="32"/>
    <garment id="303" section="TOP" model="Shrt_A" slots="32"/>
    <garment id="303" section="TOP" model="Shirt_A" slots="999"/>
    <garment id="303" section="TOP" model="Shirt_A" slots="32" price="1,50"/>
    <garment id="303" section="TOP" model="Shirt_A" slots="32" prise="50"/>
    <garment id="200" section="HAIR" model="Male_Hair_A" slots="46"/>
    <garment id="301 section="TOP" model="Shirt_A" slots="32"/>
    <garment id="302" section="TOP" model="Shirt_A" slots="32"/>
</garments>)";
    // 300 and 200 remain. The missing quote in the ninth row ends the reading, so 302 after it is
    // lost although it is well formed.
    EXPECT_EQ(LocalCatalogBodyParts::Read(file).size(), 2u);
    // The broken row is reported first, when the file is parsed, and again after the rows before
    // it have been handled. Id 303 occurs in four rows, and each is reported only for its own
    // mistake. The HAIR row uses the same colour 46 as the first TOP row but causes no message.
    EXPECT_THAT(log.lines,
                ElementsAre(HasSubstr("garments.xml:9: "), HasSubstr(":2: colour 46 waits"),
                            HasSubstr(":3: another garment has this id"),
                            HasSubstr(":4: there is no model Male_Shrt_A"),
                            HasSubstr(":5: there is no colour 999"),
                            HasSubstr(":6: price says \"1,50\""),
                            HasSubstr(":7: a garment has no \"prise\""),
                            HasSubstr(":9: "))); // the row that breaks off there
}

TEST_F(Tables, DropEvents) {
    const auto events = LocalCatalogDropSystem::GetCatalogDropSystem();
    ASSERT_EQ(events.size(), 9u);
    for (int id = 0; id < 9; ++id) {
        const DropSystemEventCatalogItem& event = events[id];
        // An event's id is also its position in the table.
        EXPECT_EQ(event.idItem, id);
        EXPECT_EQ(event.activeInCatalog, id == 0);
        // The condition covers both sides of the "and": events 2, 4, 6 and 8 have two trades,
        // while 0 and the odd ones have none.
        EXPECT_EQ(event.npcTradingItems.size(), id > 0 && id % 2 == 0 ? 2u : 0u);
        int percentage = 0;
        for (const auto& drop : event.dropItems) {
            EXPECT_EQ(drop.idEventItem, id);
            percentage += drop.percentage;
        }
        // The shares of an event's drops must add up to exactly 100, so changing one of them means
        // adjusting another.
        EXPECT_EQ(percentage, 100);
    }
    EXPECT_EQ(events[3].dropItems[1].namePrefab, "candyChristmnasDropSystemPrefab");
    EXPECT_EQ(events[3].dropItems[1].listPrizeStructData[0].structItemData[0].idItem, 14);
    EXPECT_EQ(events[0].dropItems[1].listPrizeStructData[2].amountCoins, 25);
    EXPECT_EQ(events[1].validRooms[1].simultaneousAmountDrops, 5);
    EXPECT_EQ(events[8].npcTradingItems[1][0], (StructItemData{ItemType::COMPONENT, 22, 20}));
}

TEST_F(Tables, ProgressionTrack) {
    EXPECT_TRUE(LocalCatalogZarvelTrack::CheckCatalogZarvelTrack());
    EXPECT_EQ(log.lines.size(), 19u) << "success, and what the server draws";

    const auto steps = LocalCatalogZarvelTrack::GetCatalogZarvelTrack();
    ASSERT_EQ(steps.size(), 169u);
    // Takes a level, which counts from 1, so level 1 is steps[0]. An expected id of 0 stands both
    // for a step without items and for one whose first item has id 0; the check does not tell them
    // apart.
    const auto expect = [&](int level, RewardType reward, int levelToUnlock, int firstId) {
        const ZarvelTrackCatalogItem& step = steps[level - 1];
        EXPECT_EQ(step.rewardType, reward) << level;
        EXPECT_EQ(step.levelToUnlock, levelToUnlock) << level;
        EXPECT_EQ(step.structItemData.empty() ? 0 : step.structItemData[0].idItem, firstId)
            << level;
    };
    using enum RewardType;
    expect(1, OBJECTS, 1, 0);
    expect(3, OBJECT_LEVEL, 2, 0);
    expect(23, WALL_COLOR_PARTS, 0, 0);
    expect(37, ROOM, 0, 0);
    expect(47, WALL_SOCLES, 0, 0);
    expect(106, TEXTURE_LEVEL, 10, 0);
    expect(107, OBJECTS, 0, 1257);
    expect(109, ROOM, 0, 5);
    expect(111, COLORS, 0, -1);
    expect(165, OBJECTS, 0, 1100);
    // These are positions again and not levels: steps[101] is level 102, and steps[168] is the
    // last level, 169.
    EXPECT_EQ(steps[101].silverPrice, 1000);
    EXPECT_EQ(steps[101].price, 0);
    EXPECT_EQ(steps[107].price, 500);
    EXPECT_EQ(steps[168].nameItem, " #13");
    EXPECT_EQ(steps[168].namePrefab, "UI_Icon_Room");
    EXPECT_EQ(steps[0].zarvelTrackType, ZarvelTrackType::WELOCOME);
}

// --- Rooms ---

class Rooms : public OfflineTest {
protected:
    // Both must be set before a test asks for the rooms: their objects are matched with the
    // catalog and receive this user id.
    Rooms() {
        EXPECT_TRUE(GameData::objectCatalog().Initialize(LocalCatalog::GetCatalogObjects()));
        GameData::userInformation().userId = "me";
    }
    // The type must be present, as the result of the search is used without a check. The reference
    // points into rooms, so a temporary list may be passed only if the result is used within the
    // same expression.
    static const RoomData& Of(const std::vector<RoomData>& rooms, int type) {
        return *std::ranges::find(rooms, type, &RoomData::idRoom);
    }
};

TEST_F(Rooms, StandReadyToBeFurnished) {
    const auto rooms = LocalCatalog::GetCatalogRoomData();
    std::vector<std::pair<int, std::size_t>> pieces;
    std::set<std::string> ids;
    for (const RoomData& room : rooms) {
        pieces.emplace_back(room.idRoom, room.objects.size());
        for (const RoomObjectData& object : room.objects) {
            EXPECT_EQ(object.userId, "me");
            // The set spans all rooms, so an id may not be repeated in another room either.
            EXPECT_TRUE(ids.insert(object.idInstance).second);
            EXPECT_FALSE(object.materialInstance.empty());
        }
    }
    using Pair = std::pair<int, std::size_t>;
    EXPECT_THAT(pieces, ElementsAre(Pair{0, 4}, Pair{1, 8}, Pair{2, 2}, Pair{3, 4}, Pair{4, 6},
                                    Pair{5, 17}, Pair{1000, 0}, Pair{1001, 0}, Pair{500, 0}));
    // The set sorts its ids as text, and "1" comes first.
    EXPECT_EQ(*ids.begin(), "1");
    // Numbering goes on from one call to the next. The first call created 4 + 8 + 2 + 4 + 6 + 17 =
    // 41 pieces, so the first piece of this second call is "42".
    EXPECT_EQ(LocalCatalog::GetCatalogRoomData()[0].objects[0].idInstance, "42");

    const RoomData& small = Of(rooms, 3);
    EXPECT_EQ(small.objects[0].materialInstance,
              GameData::objectCatalog().GetItemByPrefabName("Floor_a")->materialInstance);
    EXPECT_EQ(Of(rooms, 1).objects[7].flip, FlipTypes::G90);
    EXPECT_EQ(Of(rooms, 500).maxUsers, 8);
    EXPECT_EQ(Of(rooms, 500).startZoom, 9);
    EXPECT_EQ(Of(rooms, 5).limitDragPositionMin, engine::Vec3(-10, 0, -10));
}

// The built-in floors and walls fit into their grids, and an avatar can stand where it arrives.
TEST_F(Rooms, CanBeWalkedFromTheStart) {
    for (const RoomData& room : LocalCatalog::GetCatalogRoomData()) {
        // A room without pieces has no floor that an avatar could stand on.
        if (room.objects.empty()) continue;
        Matrix matrix(room.maxy, room.maxx, room.maxz);
        for (const RoomObjectData& object : room.objects) {
            EXPECT_TRUE(matrix.SetTiles(object.position, object.flip, object.idInstance,
                                        object.GetCurrentTiles()))
                << room.idRoom << ' ' << object.objCat->namePrefab;
        }
        // Checked after all pieces are set, because whether a cell can be walked on is asked of
        // the filled matrix.
        const Tile& start = room.initialPosition;
        EXPECT_TRUE(matrix.GetNode(start.gridx, start.gridy, start.gridz)->Walkable(matrix))
            << room.idRoom;
    }
}

TEST_F(Rooms, LeaveOutWhatTheCatalogLacks) {
    auto items = LocalCatalog::GetCatalogObjects();
    std::erase_if(items, [](auto& item) { return item.namePrefab == "Floor_g_a3"; });
    ASSERT_TRUE(GameData::objectCatalog().Initialize(items));
    // Room 1 has eight pieces with the full catalog; one missing prefab costs it one piece and not
    // the whole room.
    EXPECT_EQ(Of(LocalCatalog::GetCatalogRoomData(), 1).objects.size(), 7u);

    // The removals add up, since items already lacks the floor from above. Of the four pieces of
    // room 0 only one is left.
    std::erase_if(items, [](auto& item) { return item.namePrefab == "Wall_floor_g_1"; });
    ASSERT_TRUE(GameData::objectCatalog().Initialize(items));
    EXPECT_EQ(Of(LocalCatalog::GetCatalogRoomData(), 0).objects.size(), 1u);
}

TEST_F(Tables, Surfaces) {
    SurfaceTypeManager surfaces;
    for (SurfaceItem& surface : LocalCatalog::GetListSurfaceItems()) {
        // The surface is moved into the manager, so its contents are read from there afterwards
        // and not from the loop variable.
        EXPECT_TRUE(surfaces.Add(std::move(surface)));
    }
    // As many colours as the whole palette has, so this number changes together with the palette.
    EXPECT_EQ(surfaces.GetSurfaceItem(6)->colors.size(), 186u);
    // Textures 69 and 500 are checked in both directions: each is allowed on one of these two
    // surfaces and absent from the other.
    EXPECT_THAT(surfaces.GetSurfaceItem(20)->textures, AllOf(Contains(69), Not(Contains(500))));
    EXPECT_THAT(surfaces.GetSurfaceItem(40)->textures, AllOf(Contains(500), Not(Contains(69))));
    EXPECT_EQ(surfaces.GetSurfaceItem(41)->stickers.size(), 128u);
    EXPECT_FALSE(surfaces.GetSurfaceItem(61)->allowColor);
    // An unknown id gives a null pointer, so callers have to test the result before using it.
    EXPECT_EQ(surfaces.GetSurfaceItem(7), nullptr);
}
