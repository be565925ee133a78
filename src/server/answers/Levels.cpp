// Experience, levels and what they give; prizes that wait; promotional codes.
#include "data/RecordKeys.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/catalogs/ZarvelTrackCatalogItem.h"
#include "server/Experience.h"
#include "server/WorldRules.h"
#include "server/WorldServer.h"

#include <algorithm>
#include <optional>

using services::DataArray;
using services::DataObject;

namespace {

// The queue between earning and getting experience: Earned appends to it, AddExperience turns
// entries into points, and ReturnPaints takes back paints that were never asked for.
struct EarnedExperience {
    static constexpr std::string_view Key = "earnedExperience";
    std::vector<StructItemData> items; // oldest first
};

// What this player gets from steps of the track that name no item.
struct TrackGifts {
    static constexpr std::string_view Key = "trackGifts";
    std::vector<StructItemData> gifts; // `amount` is the step's level
};

// The codes that a player has redeemed. The world has such a list, too: the limited codes that
// players have redeemed.
struct RedeemedCodes {
    static constexpr std::string_view Key = "redeemedCodes";
    std::vector<std::string> codes; // oldest first
};

// Silver that is only noted here. The player gets it when CollectPrizes empties the two sums.
struct WaitingPrizes {
    static constexpr std::string_view Key = "waitingPrizes";
    int silverForHearts = 0, silverForToday = 0;
    std::int64_t lastDay = 0; // the number of the day when he last signed in
};

} // namespace

// These descriptions stand outside the unnamed namespace because a template can't be specialised
// from within an unrelated one. The key texts are independent of the members' names, so a member
// can be renamed without changing them.
template<>
struct Describe<EarnedExperience> {
    static constexpr RecordInfo Info{"EarnedExperience"};
    static void Keys(auto& key, auto& r) { key("items", r.items); }
};
template<>
struct Describe<TrackGifts> {
    static constexpr RecordInfo Info{"TrackGifts"};
    static void Keys(auto& key, auto& r) { key("gifts", r.gifts); }
};
template<>
struct Describe<RedeemedCodes> {
    static constexpr RecordInfo Info{"RedeemedCodes"};
    static void Keys(auto& key, auto& r) { key("codes", r.codes); }
};
template<>
struct Describe<WaitingPrizes> {
    static constexpr RecordInfo Info{"WaitingPrizes"};
    static void Keys(auto& key, auto& r) {
        key("silverForHearts", r.silverForHearts);
        key("silverForToday", r.silverForToday);
        key("lastDay", r.lastDay);
    }
};

// Gives no points yet. The entry waits until the client asks with AddExperience.
void Experience::Earned(WorldPlayer& player, ItemType type, int idItem) {
    player.Of<EarnedExperience>().items.push_back({type, idItem, 1});
}

void Experience::GotHeart(WorldPlayer& player) {
    constexpr int Each = 5, Most = 20;
    auto& prizes = player.Of<WaitingPrizes>();
    // Each heart adds 5 silver, up to 100 that wait at a time: 95 becomes 100, and 100 stays 100.
    // Collecting them makes room again.
    prizes.silverForHearts = std::min(prizes.silverForHearts + Each, Each * Most);
}

namespace {

// --- Levels ---

constexpr int OfChoice = -1; // instead of an id: any item that the player lacks

// Types that can't be drawn yield an empty list, which DrawGift treats like a type of which the
// player has everything.
std::vector<int> IdsOf(const WorldCatalogs& catalogs, ItemType type) {
    switch (type) {
    case ItemType::COLOR:
        return catalogs.colors.GetArrayIds();
    case ItemType::STICKER:
        return catalogs.stickers.GetArrayIds();
    case ItemType::TEXTURE:
        return catalogs.textures.GetArrayIds();
    case ItemType::OBJECT:
        return catalogs.objects.GetArrayIds();
    default:
        return {};
    }
}

// Draws an item that the player lacks and that no other step gives him. Nothing: there is none.
std::optional<int> DrawGift(WorldServer& world, WorldPlayer& player, ItemType type) {
    const auto& drawn = player.Of<TrackGifts>().gifts;
    std::vector<int> ids = IdsOf(world.catalogs, type);
    std::erase_if(ids, [&](int id) {
        const bool isDrawn = std::ranges::any_of(drawn, [&](const StructItemData& each) {
            return each.itemType == type && each.idItem == id;
        });
        // Find's result is used without a test because the ids come from the catalogue itself.
        return isDrawn || player.Owns(type, id) || !world.catalogs.Find(type, id)->activeInCatalog;
    });
    // Must come before the draw, which needs at least one id to choose from.
    if (ids.empty()) return std::nullopt;
    return ids[std::size_t(world.Random(int(ids.size())))];
}

// The step's items for this player. What the step leaves open is drawn once, when the track is
// first shown. The card shows the first item.
std::vector<StructItemData> GiftsOf(WorldServer& world, WorldPlayer& player,
                                    const ZarvelTrackCatalogItem& step) {
    // A copy, as the open items are filled in for this player only and the catalogue's step is
    // shared by all.
    std::vector<StructItemData> items = step.structItemData;
    // A reference into the player's record: what is drawn here is kept, so later calls find the
    // same gift.
    auto& drawn = player.Of<TrackGifts>().gifts;
    for (StructItemData& item : items) {
        if (item.idItem != OfChoice) continue;
        // The level is the key to a drawn gift. For level 7 the entry is stored as type, id and 7;
        // the item returned below takes type and id from it, but keeps the step's own amount.
        auto gift = std::ranges::find(drawn, step.level, &StructItemData::amount);
        if (gift == drawn.end()) {
            const auto id = DrawGift(world, player, item.itemType);
            // Nothing was left to draw. The item stays open and is dropped below, and as nothing
            // is recorded, the next call tries again.
            if (!id) continue;
            // Inserting can move the list's storage, so the iterator is replaced by the one that
            // insert returns.
            gift = drawn.insert(gift, {item.itemType, *id, step.level});
        }
        item = {gift->itemType, gift->idItem, item.amount};
    }
    std::erase_if(items, [](const StructItemData& item) { return item.idItem == OfChoice; });
    constexpr int Hyacinth = 112; // the only blue among browns, so the card shows it
    // Stable, so the other items keep the catalogue's order behind it.
    std::ranges::stable_partition(items, [](const StructItemData& item) {
        return item.itemType == ItemType::COLOR && item.idItem == Hyacinth;
    });
    return items;
}

void SendTrack(const WorldRequest& r) {
    DataArray steps;
    // Going through all steps also draws every gift that is still open, so the player sees the
    // very items that GiveStep will hand out later.
    for (const ZarvelTrackCatalogItem* step : r.world.catalogs.track.rows()) {
        steps.AddObject(
            DataObject{}
                .PutInt("idItem", step->idItem)
                .PutInt("zarvelTrackStatus", step->level <= r.player.level ? 1 : 0)
                .PutArray("structItemData", ListToTrama(GiftsOf(r.world, r.player, *step))));
    }
    r.Answer(DataObject{}.PutArray("objects", steps));
}

// Rewards of coins name the amount as their price.
void GiveCoins(const AbstractCatalogItem& reward, RewardType type, WorldChanges& changes) {
    // Other reward types add nothing, so callers needn't look at the type first.
    if (type == RewardType::GOLD) changes.Add(UserStatistic::COINS, reward.price);
    if (type == RewardType::SILVER) changes.Add(UserStatistic::SILVER_COINS, reward.silverPrice);
}

// Gives the prize of the new level's step. Returns its type, by which the client shows it.
RewardType GiveStep(const WorldRequest& r, WorldChanges& changes) {
    // Looks for the player's present level, so AddExperience must raise the level before it calls
    // this.
    const auto* step = r.world.catalogs.track.Find(
        [&](const ZarvelTrackCatalogItem& row) { return row.level == r.player.level; });
    if (!step) return RewardType::NO_PRIZE;
    GiveCoins(*step, step->rewardType, changes);
    if (step->rewardType == RewardType::ROOM) {
        // Counted before the new room is added: a player with two rooms gets one whose name ends
        // in #3.
        const auto rooms = std::ranges::count_if(r.world.rooms(), [&](const auto& each) {
            return each.second->userId == r.player.userId;
        });
        r.world.AddRoom({.roomType = step->structItemData.empty() ? RoomInformation::Room
                                                                  : step->structItemData[0].idItem,
                         .userId = r.player.userId,
                         .userName = r.player.userName,
                         .roomIdInstance = r.world.NewId(),
                         .roomName = r.player.userName + " #" + std::to_string(rooms + 1),
                         .typeScene = TypeScene::PrivateRoom});
    } else {
        const std::vector<StructItemData> gifts = GiftsOf(r.world, r.player, *step);
        changes.Give(gifts);
        // One new item is enough to end here. The price is paid only if nothing at all could be
        // given.
        if (!changes.given().empty()) return step->rewardType;
        for (const StructItemData& gift : gifts) { // he has all of them: he gets their price
            const AbstractCatalogItem* row = r.world.catalogs.Find(gift.itemType, gift.idItem);
            if (row) changes.AddCoins(row->currencyType, row->GetCurrentPrice());
        }
    }
    return step->rewardType;
}

// Anything that is neither an object nor without a type counts as paint here, body parts included.
bool IsPaint(const StructItemData& item) {
    return item.itemType != ItemType::OBJECT && item.itemType != ItemType::NONE;
}

void AddExperience(const WorldRequest& r) {
    auto& earned = r.player.Of<EarnedExperience>().items;
    const auto type = ItemType(r.in.GetInt("itemType"));
    const int idItem = r.in.GetInt("idItem");
    // For an object, any waiting object will do. For other types the id must match as well.
    const auto isDue = [&](const StructItemData& item) { // for an object the request has no id
        return item.itemType == type && (type == ItemType::OBJECT || item.idItem == idItem);
    };
    // Experience must have been earned on the server first; a request with no matching entry gets
    // nothing.
    if (std::ranges::none_of(earned, isDue)) return r.Refuse();
    // Adds what objects and hearts have earned: the client asks for that late, or never if the
    // player leaves the room first.
    int amount = 0;
    // The predicate adds up the points while it removes the entries, so none can count twice. If
    // object 12, colour 5, colour 9 and a heart wait and the client asks for colour 5, it gets the
    // points for 12 and 5 and 2 for the heart, while colour 9 stays for its own request.
    std::erase_if(earned, [&](const StructItemData& item) {
        if (IsPaint(item) && !isDue(item)) return false;
        constexpr int OfAHeart = 2;
        // A heart is noted with type NONE and id 0, so it has no catalogue row and gets the fixed
        // amount.
        amount += r.world.catalogs.Find(item.itemType, item.idItem)
                      ? r.world.catalogs.Worth(item.itemType, item.idItem)
                      : OfAHeart;
        return true;
    });

    WorldChanges changes(r.world, r.player);
    changes.Add(UserStatistic::EXPERIENCE, amount);
    // Read before the level goes up, as it is the present level's threshold that must be reached
    // and then taken off.
    const int needed = WorldRules::Configuration().GetExperienceToLevelUpFromLevel(r.player.level);
    // The new points are already included. With 90 points, 15 more and 100 needed, the player has
    // 105, goes up and keeps 5. One request gives one level at most; what is left over counts at
    // the next. At the last level points only gather.
    const bool isLevelUp = r.player.experience >= needed && r.player.level < WorldRules::LastLevel;
    if (isLevelUp) changes.Add(UserStatistic::EXPERIENCE, -needed);
    changes.Add(UserStatistic::LEVEL, isLevelUp ? 1 : 0);
    // Must follow the change of level, by which GiveStep finds its step, and come before Tell, so
    // that the answer includes the prize.
    const RewardType reward = isLevelUp ? GiveStep(r, changes) : RewardType::NO_PRIZE;
    r.Answer(changes.Tell(DataObject{}
                              .PutInt("taskRewardType", int(reward))
                              .PutInt("packIndex", 0)
                              .PutInt("itemType", int(type))
                              .PutInt("idItem", idItem)));
    if (isLevelUp) {
        r.world.SendAll(
            *r.room, "UserLevelUp",
            DataObject{}.PutText("userId", r.player.userId).PutInt("level", r.player.level));
    }
}

// A client doesn't ask for what an earlier one has left: the paint's next use earns it.
void ReturnPaints(WorldPlayer& player) {
    // Paints that the player still has get their flag back and leave the queue, which lets Use in
    // Furnishing.cpp earn them anew. Objects, hearts and paints that he lacks stay in it.
    std::erase_if(player.Of<EarnedExperience>().items, [&](const StructItemData& item) {
        WorldItem* paint = IsPaint(item) ? player.Find(item.itemType, item.idItem) : nullptr;
        if (paint) paint->addExperience = true;
        return paint != nullptr;
    });
}

// --- Prizes that wait ---

void SignedIn(WorldServer& world, WorldPlayer& player) {
    ReturnPaints(player);
    auto& prizes = player.Of<WaitingPrizes>();
    // Exchange notes today and returns the day before, so a second sign-in on the same day adds
    // nothing, even after collecting. The sum is set, not added to: ten days away still bring 50.
    if (std::exchange(prizes.lastDay, world.day()) != world.day()) prizes.silverForToday = 50;
}

// No daily silver on the first day: it has gifts enough.
void Registered(WorldServer& world, WorldPlayer& player) {
    // With today noted already, SignedIn sees no change of day until tomorrow.
    player.Of<WaitingPrizes>().lastDay = world.day();
}

void TellWhetherPrizesWait(const WorldRequest& r) {
    const auto& prizes = r.player.Of<WaitingPrizes>();
    r.Answer(DataObject{}.PutBool("hasPendingPrizes",
                                  prizes.silverForHearts + prizes.silverForToday > 0));
}

void CollectPrizes(const WorldRequest& r) {
    auto& prizes = r.player.Of<WaitingPrizes>();
    DataArray bundles;
    // The two sums become separate bundles, today's silver first. An empty one is left out, so the
    // list may have none, one or two.
    for (int* silver : {&prizes.silverForToday, &prizes.silverForHearts}) {
        if (*silver == 0) continue;
        WorldChanges changes(r.world, r.player);
        // Sets the sum to 0 in the same step that pays it, so asking again brings nothing.
        changes.Add(UserStatistic::SILVER_COINS, std::exchange(*silver, 0));
        bundles.AddObject(changes.TellPrize(RewardType::SILVER));
    }
    r.Answer(DataObject{}.PutArray("prizeBundleData", bundles));
}

// --- Promotional codes ---

void SendCodes(const WorldRequest& r) {
    r.Answer(DataObject{}.PutTextArray("secretCodeStatus", r.player.Of<RedeemedCodes>().codes));
}

void Redeem(const WorldRequest& r) {
    // Codes are refused with an ordinary answer that says why: 1 for no such active code at this
    // location, 2 for one that the player has had, 3 for one that is used up.
    const auto refuse = [&](int why) {
        r.Answer(DataObject{}.PutInt("secretCodeResult", why).PutInt("state", 2));
    };
    const std::string& code = r.in.GetText("code");
    const auto row = std::ranges::find_if(r.world.catalogs.codes, [&](const auto& each) {
        return each.activeInCatalog && each.code == code &&
               each.location == r.in.GetText("location");
    });
    if (row == r.world.catalogs.codes.end()) return refuse(1);
    auto& mine = r.player.Of<RedeemedCodes>().codes;
    // Tested before the limit, so a player who has had the code is told that, even if it is used
    // up by now.
    if (std::ranges::count(mine, code)) return refuse(2);
    auto& all = r.world.Of<RedeemedCodes>().codes;
    // A negative amount means no limit. Otherwise the world's list has one entry for each
    // redemption: with an amount of 2, the third player finds two entries and is refused.
    if (row->amountCodes >= 0 && std::ranges::count(all, code) >= row->amountCodes) {
        return refuse(3);
    }
    mine.push_back(code);
    // Unlimited codes stay out of the world's list, where nothing would ever count them.
    if (row->amountCodes >= 0) all.push_back(code);
    r.world.SaveWorld();
    WorldChanges changes(r.world, r.player);
    // Coins and items are both given, as a code may bring either.
    GiveCoins(*row, row->taskRewardType, changes);
    changes.Give(row->structItemData);
    r.Answer(changes.Tell(DataObject{}
                              .PutInt("secretCodeResult", 0)
                              .PutInt("taskRewardType", int(row->taskRewardType))
                              .PutInt("packIndex", 0)));
}

} // namespace

static const bool registered =
    WorldCommands::Add({
        {"GetBagZarvelTrack", SendTrack, WorldCommand::AtStart},
        {"AddExperience", AddExperience, WorldCommand::InRoom},
        {"GetHasPendingPrizes", TellWhetherPrizesWait, WorldCommand::AtStart},
        {"CollectPendingPrizes", CollectPrizes},
        {"GetSecretCodesStatus", SendCodes, WorldCommand::Light | WorldCommand::AtStart},
        {"secretCode", Redeem},
    }) &&
    WorldCommands::Add(WorldHooks{.registered = Registered, .signedIn = SignedIn});
