/*
 * Turns a stored player into a live one and back, looks after his bag and describes him to
 * clients. FromFile copies the record into a new WorldPlayer, sets aside the items that have no
 * row, then mends the look from those that remain; ToFile joins both groups of items again. The
 * bag functions share the vector `items`, so a pointer from Find or FindObject lasts only until
 * items are added or removed.
 */
#include "server/WorldPlayer.h"

#include "data/RecordKeys.h"
#include "data/avatars/BodySkinData.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/players/UserInformation.h"
#include "engine/core/Log.h"
#include "server/WorldCatalogs.h"
#include "services/gameserver/DataValue.h"

#include <algorithm>
#include <stdexcept>

// Lets a record keep a list as it is, without reading its elements.
namespace services {

static void ReadValue(const DataObject& in, std::string_view key, DataArray& array) {
    array = in.GetArray(key);
}
static void WriteValue(DataObject& out, std::string_view key, const DataArray& array) {
    out.PutArray(key, array);
}

} // namespace services

template<>
struct Describe<WorldItem> {
    static constexpr RecordInfo Info{"WorldItem"};
    static void Keys(auto& key, auto& r) {
        key("itemType", r.itemType);
        key("idItem", r.idItem);
        key("idInstance", r.idInstance);
        key("amount", r.amount);
        key("materialInstance", r.materialInstance);
        key("extraProps", r.extraProps);
        key("addExperience", r.addExperience);
        key("timeStamp", r.timeStamp);
    }
};
DEFINE_RECORD(WorldItem);

template<>
struct Describe<PlayerRecord> {
    static constexpr RecordInfo Info{.name = "PlayerRecord", .idKey = "userId"};
    // A player whose id, name or account is broken can't be read. Any other broken value is left
    // out.
    static void Keys(auto& key, auto& r) {
        key.Required("userId", r.userId);
        key.Required("userName", r.userName);
        key.Required("account", r.account);
        key.Leniently("providerType", r.providerType);
        key.Leniently("email", r.email);
        key.Leniently("userRaceType", r.userRaceType);
        key.Leniently("userRaceIndex", r.userRaceIndex);
        key.Leniently("skin", r.skin);
        key.Leniently("coins", r.coins);
        key.Leniently("silverCoins", r.silverCoins);
        key.Leniently("level", r.level);
        key.Leniently("experience", r.experience);
        key.Leniently("energy", r.energy);
        key.Leniently("heartsAvailable", r.heartsAvailable);
        key.Leniently("disableTrades", r.disableTrades);
        key.Leniently("moderator", r.moderator);
        key.Leniently("onboarding", r.onboarding);
        key.Leniently("registered", r.registered);
        key.Leniently("lastSeen", r.lastSeen);
        key.Leniently("items", r.items);
    }
};
DEFINE_RECORD(PlayerRecord);

// --- The file ---

// Replaces garments that have left the catalog: clients can't read a look that has one of them.
static void MendLook(PlayerRecord& player, const WorldCatalogs& catalogs) {
    services::DataArray look;
    // The position in the list is the body section, so each round must add exactly one entry:
    // leaving one out would shift all that follow.
    for (std::size_t section = 0; section < player.skin.size(); ++section) {
        const services::DataObject& worn = player.skin.GetObject(section);
        const services::DataObject* part = worn.GetObject("bodyPartCatalogItem");
        if (!part || catalogs.bodyParts.GetItem(part->GetInt("idItem"))) {
            look.AddObject(worn);
            continue;
        }
        // One slot, which stays empty if the bag has nothing for this section.
        Skin other(1);
        for (const WorldItem& item : player.items) {
            auto* row = item.itemType == ItemType::BODY_PARTS
                            ? catalogs.bodyParts.GetItem(item.idItem)
                            : nullptr;
            // The first match in the order of the bag wins. A negative section in a row turns into
            // a huge number here and matches nothing.
            if (!row || std::size_t(row->bodySection) != section) continue;
            other[0].emplace(*row);
            break;
        }
        look.AddObject(SkinToTrama(other).GetObject(0));
    }
    // Assigned only at the end, so that an exception on the way leaves the stored look as it was.
    player.skin = std::move(look);
}

std::unique_ptr<WorldPlayer> WorldPlayer::FromFile(const services::DataObject& in,
                                                   const WorldCatalogs& catalogs) {
    auto record = FromTrama<PlayerRecord>(in);
    if (!record) throw std::runtime_error("no player");
    auto player = std::make_unique<WorldPlayer>();
    static_cast<PlayerRecord&>(*player) = std::move(*record);
    if (const services::DataValue* states = in.Find("states")) {
        if (const auto* read = states->As<services::DataObject>()) player->SetStates(*read);
    }
    // Moves the items without a row behind the others and returns that rear group; both groups
    // keep their order. Of 5 items with 2 unknown, 3 stay in the bag and 2 go to _outOfReach.
    const auto gone = std::ranges::stable_partition(player->items, [&](const WorldItem& item) {
        return catalogs.Find(item.itemType, item.idItem) != nullptr;
    });
    player->_outOfReach.assign(gone.begin(), gone.end());
    player->items.erase(gone.begin(), gone.end());
    for (WorldItem& item : player->items) {
        if (item.itemType != ItemType::OBJECT) continue;
        // The row can be dereferenced without a check only because items without one have just
        // been removed.
        WorldCatalogs::Complete(*catalogs.objects.GetItem(item.idItem), item.materialInstance,
                                item.extraProps);
    }
    // A look of the wrong type costs the player neither his account nor his bag: it is logged and
    // he is loaded all the same.
    try {
        MendLook(*player, catalogs);
    } catch (const services::DataTypeError& error) {
        engine::LogError("the player " + player->userId + " has no look: " + error.what());
    }
    return player;
}

services::DataObject WorldPlayer::ToFile() const {
    services::DataObject out = ToTrama<PlayerRecord>(*this);
    // Adds the items that FromFile set aside, so that saving doesn't lose them. With 3 in the bag
    // and 2 out of reach, the file gets 5 again, and those 2 return to the bag once a later
    // FromFile finds their rows.
    services::DataArray all = out.GetArray("items");
    for (const WorldItem& item : _outOfReach) {
        all.AddObject(ToTrama(item));
    }
    return out.PutArray("items", std::move(all)).PutObject("states", States());
}

// --- His things ---

int& WorldPlayer::Number(UserStatistic id) {
    // Gives a reference, so that callers can change the number through it. An id without a case
    // throws, which WorldServer::Answer catches when it happens inside a command.
    switch (id) {
    case UserStatistic::COINS:
        return coins;
    case UserStatistic::SILVER_COINS:
        return silverCoins;
    case UserStatistic::LEVEL:
        return level;
    case UserStatistic::EXPERIENCE:
        return experience;
    case UserStatistic::ENERGY:
        return energy;
    case UserStatistic::HEARTS:
        return heartsAvailable;
    default:
        throw std::logic_error("no such number");
    }
}

WorldItem* WorldPlayer::Find(ItemType type, int idItem) {
    const auto found = std::ranges::find_if(items, [&](const WorldItem& item) {
        return item.itemType == type && item.idItem == idItem;
    });
    return found == items.end() ? nullptr : &*found;
}

WorldItem* WorldPlayer::FindObject(std::string_view idInstance) {
    const auto found = std::ranges::find_if(items, [&](const WorldItem& item) {
        return item.itemType == ItemType::OBJECT && item.idInstance == idInstance;
    });
    return found == items.end() ? nullptr : &*found;
}

void WorldPlayer::Remove(const WorldItem& item) {
    // Works out the index from the address, so `item` must be an element of `items` itself, never
    // a copy. Afterwards the reference no longer means the removed item.
    items.erase(items.begin() + (&item - items.data()));
}

bool WorldPlayer::Has(const StructItemData& price) {
    // Looks at the first match alone: amounts aren't added up over several entries.
    const WorldItem* owned = Find(price.itemType, price.idItem);
    return owned && owned->amount >= price.amount;
}

void WorldPlayer::Take(const StructItemData& price) {
    WorldItem* owned = Find(price.itemType, price.idItem);
    // With 5 owned, a price of 3 leaves 2, and a price of 5 removes the entry. Too small an amount
    // isn't reported, as the entry just goes, so ask Has first.
    if (owned && (owned->amount -= price.amount) <= 0) Remove(*owned);
}

services::DataObject WorldPlayer::Tell(For whom, bool withSkin) const {
    UserInformation user{.userId = userId,
                         .userName = userName,
                         .userRaceType = userRaceType,
                         .userRaceIndex = userRaceIndex,
                         .level = level,
                         .disableTrades = disableTrades,
                         .moderator = moderator,
                         .timeStamp = registered,
                         .timeLastLogin = lastSeen};
    // For others these fields keep the defaults of UserInformation. The account hash and the email
    // are passed on to nobody, himself included.
    if (whom == For::Himself) {
        user.coins = coins;
        user.silverCoins = silverCoins;
        user.experience = experience;
        user.energy = energy;
        user.heartsAvailable = heartsAvailable;
        user.onboardingStatus = onboarding;
    }
    services::DataObject out = ToTrama(user);
    // For the client, which asks only guests to connect an account.
    if (whom == For::Himself) out.PutText("providerType", providerType);
    // The key is there in both cases; without the skin it holds an empty list.
    return out.PutArray("skin", withSkin ? skin : services::DataArray());
}
