/*
 * Builds the built-in track in memory from two tables of blocks, and checks it on demand.
 * GetCatalogZarvelTrack walks the early blocks, then the late ones, and turns their rows into
 * calls on TrackTable, which appends one step for each call and numbers it by its position. No
 * level number is written by hand, so the order of the calls and of the table rows decides which
 * level gives what. The check rebuilds the track, logs rewards missing from the built-in catalogs,
 * then tests the numbering.
 */
#include "offline/tables/LocalCatalogZarvelTrack.h"

#include "data/ItemRewards.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "engine/core/Log.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"

#include <algorithm>
#include <map>
#include <set>

namespace {

using Ids = std::vector<int>;

// Appends the steps of the track; each call is the next level.
class TrackTable {
public:
    // Index i holds level i + 1, as long as steps are only appended through Add.
    std::vector<ZarvelTrackCatalogItem> steps;

    void Welcome() { Add(ZarvelTrackType::WELOCOME, RewardType::OBJECTS).levelToUnlock = 1; }

    // One step carries the whole list: {33, 36, 38, 101, 112} gives one level with five entries,
    // not five levels. An empty list would still use up a level.
    void Free(ItemType itemType, const Ids& ids) {
        auto& step = Add(ZarvelTrackType::NEW_ITEM, RewardTypeOf(itemType));
        for (int id : ids) {
            step.structItemData.push_back({itemType, id, 1});
        }
    }
    // The amount goes into silverPrice together with a currencyType, while Gold fills price and
    // leaves currencyType at its default.
    void Silver(int coins) {
        auto& step = Add(ZarvelTrackType::NEW_ITEM, RewardType::SILVER);
        step.levelToUnlock = 1;
        step.currencyType = CurrencySilver;
        step.silverPrice = coins;
    }
    void Gold(int coins) {
        auto& step = Add(ZarvelTrackType::NEW_ITEM, RewardType::GOLD);
        step.levelToUnlock = 1;
        step.price = coins;
    }
    // Opens a level of the store's objects, colours, stickers or textures.
    void Unlock(RewardType what, int catalogLevel) {
        // Here levelToUnlock is the store's catalog level, not the level of the step: the first
        // block's object unlock is step 3 with levelToUnlock 2.
        Add(ZarvelTrackType::UNLOCK_LEVEL, what).levelToUnlock = catalogLevel;
    }
    void WallRight(ZarvelTrackType right, RewardType what, const char* picture) {
        Add(right, what).namePrefab = picture;
    }
    void Room(int roomType, const char* number) {
        auto& step = Add(ZarvelTrackType::NEW_ROOM, RewardType::ROOM);
        step.structItemData = {{ItemType::ROOM, roomType, 1}};
        step.nameItem = number;
        step.namePrefab = "UI_Icon_Room";
    }

private:
    // The returned reference points into the vector. Finish with it before the next Add, which may
    // reallocate.
    ZarvelTrackCatalogItem& Add(ZarvelTrackType type, RewardType reward) {
        auto& step = steps.emplace_back();
        // The size is read after the append, so the numbers start at 1 with Welcome.
        step.idItem = step.level = static_cast<int>(steps.size());
        step.zarvelTrackType = type;
        step.rewardType = reward;
        step.activeInCatalog = true;
        return step;
    }
};

struct Reward {
    ItemType itemType;
    Ids ids;
};

// Twelve steps of the track, which open the next catalog level of objects and of all paints.
struct EarlyBlock {
    Ids objects;
    Ids colors;
    int silver;
    // Named for its place among the block's twelve steps, as are the eighth and the tenth; the
    // unlocks of stickers and textures stand between them.
    Reward sixth;
    Reward eighth;
    Reward tenth; // without ids: a right to edit walls
    int gold;
    int room;
    const char* roomNumber;
};

// Ten levels of gifts. For the id -1 the server draws an item that the player lacks.
struct LateBlock {
    // Given three times in a block, and gold twice: 150 and 100 add up to 450 silver and 200 gold.
    int silver;
    int gold;
    Ids objects;
    int room;
    const char* roomNumber;
};

// Block k, counted from 1, covers levels 12k - 10 to 12k + 1 and opens catalog level k + 1. The
// fourth block thus covers levels 38 to 49 and opens catalog level 5.
const std::vector<EarlyBlock>& EarlyBlocks() {
    using enum ItemType;
    // The empty id list is what marks a wall right; the builder doesn't look at NONE. It must be
    // declared before the blocks, whose initializer copies it.
    static const Reward wallRight{NONE, {}};
    static const std::vector<EarlyBlock> blocks{
        {{1116, 1121, 1160},
         {33, 36, 38, 101, 112},
         100,
         {EMOJI, {5}},
         {ANIMATIONS, {5}},
         {BODY_PARTS, {700}},
         50,
         1,
         " #2"},
        {{1089, 1120, 1176},
         {154, 24, 69, 177, 72},
         50,
         {TEXTURE, {49, 62, 23, 26}},
         {STICKER, {50, 81, 93, 94, 111}},
         wallRight,
         100,
         4,
         " #3"},
        {{1034, 1039, 1047, 1043, 1149},
         {79, 84, 128, 152, 1, 5},
         300,
         {EMOJI, {6}},
         {ANIMATIONS, {6}},
         {BODY_PARTS, {504}},
         50,
         0,
         " #4"},
        {{1126, 1127, 1136, 1251, 1252, 1257},
         {121, 142, 48, 111, 115},
         50,
         {TEXTURE, {569, 584, 588, 591, 602, 606}},
         {STICKER, {24, 99, 109, 16, 26}},
         wallRight,
         300,
         1,
         " #5"},
        {{1058, 1062, 1063, 1064, 1070, 1082},
         {29, 31, 89, 92, 98},
         100,
         {EMOJI, {7}},
         {ANIMATIONS, {7}},
         {BODY_PARTS, {903}},
         50,
         4,
         " #6"},
        {{1078, 1102, 1145, 1138, 1146},
         {17, 20, 22, 145, 184, 65},
         50,
         {TEXTURE, {1008, 1009}},
         {STICKER, {13, 58, 27, 70}},
         wallRight,
         100,
         0,
         " #7"},
        {{1135, 1217, 1218, 1085},
         {146, 149, 153, 4, 7},
         100,
         {TEXTURE, {25, 34, 38, 59, 44}},
         {STICKER, {2, 12, 19, 35, 45}},
         {BODY_PARTS, {905}},
         50,
         1,
         " #8"},
        {{1091, 1111, 1214, 1258, 1144},
         {74, 78, 127, 133, 138},
         50,
         {TEXTURE, {603, 608, 535, 555, 583, 590}},
         {STICKER, {9, 118, 39}},
         wallRight,
         100,
         4,
         " #9"},
        {{1076, 1147, 1187, 1103},
         {57, 123, 126, 141, 47},
         1000,
         {TEXTURE, {1010, 1011}},
         {STICKER, {8, 31}},
         {OBJECT, {1257, 1229}},
         500,
         5,
         " #10"},
    };
    return blocks;
}

// Welcome and the nine early blocks take 109 steps, so the first block here covers levels 110 to
// 119 and the sixth ends the track at 169. A row inserted in either table shifts the levels of
// everything behind it.
const std::vector<LateBlock>& LateBlocks() {
    static const std::vector<LateBlock> blocks{
        {150, 100, {1072, 1322, 1066, 1178}, 4, " #11"},
        {100, 150, {1084, 1313, 1341, 1096}, 1, " #12"},
        {150, 150, {1061, 1279, 1280, 1331}, 0, " #13"},
        {150, 150, {1219, 1177, 1245}, 4, " #13"},
        {150, 150, {1197, 1097, 1130}, 1, " #13"},
        {150, 150, {1100, 1036, 1119}, 0, " #13"},
    };
    return blocks;
}

// The number counts the wall rights given so far, not the blocks: blocks 2, 4, 6 and 8 come here
// with 0, 1, 2 and 3. A fifth one would land in the default case and repeat the last right.
void AddWallRight(TrackTable& track, int number) {
    switch (number) {
    case 0:
        return track.WallRight(ZarvelTrackType::UNLOCK_WALLS_COLORS_PARTS,
                               RewardType::WALL_COLOR_PARTS, "UI_WallsSectorsTextures");
    case 1:
        return track.WallRight(ZarvelTrackType::UNLOCK_WALL_SOCLES, RewardType::WALL_SOCLES,
                               "UI_WallsSectorsSocles");
    case 2:
        return track.WallRight(ZarvelTrackType::UNLOCK_WALL_STICKERS, RewardType::WALL_STICKERS,
                               "UI_WallsSectorsStickers");
    default:
        return track.WallRight(ZarvelTrackType::UNLOCK_WALL_STICKERS_PARTS,
                               RewardType::WALL_STICKER_PARTS, "UI_WallsSectorsStickersParts");
    }
}

template<class Row>
std::set<int> IdsOf(const std::vector<Row>& rows) {
    std::set<int> ids;
    for (const Row& row : rows) {
        ids.insert(row.idItem);
    }
    return ids;
}

void CheckValidItems(const std::vector<ZarvelTrackCatalogItem>& steps) {
    const std::map<ItemType, std::set<int>> known{
        {ItemType::OBJECT, IdsOf(LocalCatalog::GetCatalogObjects())},
        {ItemType::COLOR, IdsOf(LocalCatalog::GetCatalogColors())},
        {ItemType::STICKER, IdsOf(LocalCatalog::GetCatalogStickers())},
        {ItemType::TEXTURE, IdsOf(LocalCatalog::GetCatalogTextures())},
        {ItemType::BODY_PARTS, IdsOf(LocalCatalogBodyParts::GetCatalogBodyParts())},
        {ItemType::EMOJI, IdsOf(LocalCatalog::GetCatalogEmoji())},
        {ItemType::ANIMATIONS, IdsOf(LocalCatalog::GetCatalogAnimation())}};
    for (const ZarvelTrackCatalogItem& step : steps) {
        for (const StructItemData& item : step.structItemData) {
            const auto kind = known.find(item.itemType);
            // Kinds without a set in the map, such as ROOM, pass unchecked. The id -1 of the late
            // blocks is looked up like any other, so it is logged unless a catalog has such a row.
            if (kind == known.end() || kind->second.contains(item.idItem)) continue;
            engine::LogError("Error CheckValidItems, itemType: " + engine::EnumName(item.itemType) +
                             ", idItem: " + std::to_string(item.idItem) + " ");
        }
    }
}

} // namespace

std::vector<ZarvelTrackCatalogItem> LocalCatalogZarvelTrack::GetCatalogZarvelTrack() {
    TrackTable track;
    track.Welcome();
    int catalogLevel = 1;
    int wallRights = 0;
    for (const EarlyBlock& block : EarlyBlocks()) {
        // Raised before use, so the blocks open catalog levels 2 to 10 and no step opens level 1.
        ++catalogLevel;
        track.Free(ItemType::OBJECT, block.objects);
        track.Unlock(RewardType::OBJECT_LEVEL, catalogLevel);
        track.Free(ItemType::COLOR, block.colors);
        track.Unlock(RewardType::COLOR_LEVEL, catalogLevel);
        track.Silver(block.silver);
        track.Free(block.sixth.itemType, block.sixth.ids);
        track.Unlock(RewardType::STICKER_LEVEL, catalogLevel);
        track.Free(block.eighth.itemType, block.eighth.ids);
        track.Unlock(RewardType::TEXTURE_LEVEL, catalogLevel);
        if (block.tenth.ids.empty()) {
            AddWallRight(track, wallRights++);
        } else {
            track.Free(block.tenth.itemType, block.tenth.ids);
        }
        track.Gold(block.gold);
        track.Room(block.room, block.roomNumber);
    }
    for (const LateBlock& block : LateBlocks()) {
        track.Silver(block.silver);
        // The braces make a list with the single id -1, which Free stores as it is.
        track.Free(ItemType::COLOR, {-1});
        track.Gold(block.gold);
        track.Free(ItemType::TEXTURE, {-1});
        track.Silver(block.silver);
        track.Free(ItemType::OBJECT, block.objects);
        track.Gold(block.gold);
        track.Free(ItemType::STICKER, {-1});
        track.Silver(block.silver);
        track.Room(block.room, block.roomNumber);
    }
    // A member of a local object isn't moved implicitly on return; without std::move the whole
    // vector would be copied.
    return std::move(track.steps);
}

bool LocalCatalogZarvelTrack::CheckCatalogZarvelTrack() {
    const auto steps = GetCatalogZarvelTrack();
    // Its findings only reach the log and don't change the result below.
    CheckValidItems(steps);
    const auto fail = [](const std::string& what) {
        engine::LogError("-- CheckCatalogZarvelTrack FAILED, " + what + " not found");
        return false;
    };
    // Testing for presence is enough: if n steps contain each number from 1 to n, no number can
    // come twice or lie outside that range. The first gap ends the check.
    for (int i = 1; i <= static_cast<int>(steps.size()); ++i) {
        const std::string number = std::to_string(i);
        if (!std::ranges::count(steps, i, &ZarvelTrackCatalogItem::idItem))
            return fail("idItem:" + number);
        if (!std::ranges::count(steps, i, &ZarvelTrackCatalogItem::level))
            return fail("level:" + number);
    }
    engine::Log("-- CheckCatalogZarvelTrack SUCCEED");
    return true;
}
