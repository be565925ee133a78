/*
 * Changes the player's numbers and items at once and notes each change in lists of its own, from
 * which Tell and TellPrize build their answers. Nothing is sent from here. The lists are never
 * emptied, so an answer covers everything since the object was constructed, and changes made after
 * Tell are missing from it.
 */
#include "server/WorldChanges.h"

#include "data/avatars/BodyPartMaterial.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "server/WorldServer.h"

#include <algorithm>

// Repeated calls for one statistic share an entry: with 100 coins, -30 and then 10 are told as a
// total of 80 and a variation of -20. The total stops at 0 instead of failing, so callers must
// check beforehand that a price can be paid.
void WorldChanges::Add(UserStatistic id, int amount) {
    int& number = _player.Number(id);
    number = std::max(0, number + amount);
    const auto told =
        std::ranges::find(_statistics, id, &UserStatisticInformation::userStatisticId);
    if (told == _statistics.end()) {
        _statistics.push_back({_player.userId, id, number, amount});
    } else {
        told->userStatisticValue = number;
        told->userStatisticVariation += amount;
    }
}

// Any currency other than CurrencyGold counts as silver.
void WorldChanges::AddCoins(int currencyType, int amount) {
    Add(currencyType == CurrencyGold ? UserStatistic::COINS : UserStatistic::SILVER_COINS, amount);
}

void WorldChanges::Give(ItemType type, int idItem, int amount) {
    const WorldCatalogs& catalogs = _world.catalogs;
    if (amount < 1 || !catalogs.Find(type, idItem)) return;
    // Objects aren't looked up, because each one is an item of its own.
    WorldItem* owned = type == ItemType::OBJECT ? nullptr : _player.Find(type, idItem);
    // Owning a colour or sticker already means that nothing changes and nothing is told.
    if (owned && type != ItemType::COMPONENT) return;
    _gains.push_back({type, idItem, amount});
    if (owned) {
        owned->amount += amount;
        // Replaces what was told of this component before, so that `_given` has it once, with the
        // latest amount.
        std::erase_if(_given, [&](const WorldItem& told) {
            return told.itemType == type && told.idItem == idItem;
        });
        _given.push_back(*owned);
        return;
    }
    WorldItem item{.itemType = type,
                   .idItem = idItem,
                   .addExperience = catalogs.Worth(type, idItem) > 0,
                   .timeStamp = _world.now()};
    if (type == ItemType::COMPONENT) item.amount = amount;
    if (type == ItemType::OBJECT) {
        const ObjectCatalogItem& row = *catalogs.objects.GetItem(idItem);
        item.materialInstance = row.materialInstance;
        item.extraProps = row.extraPropsDefault;
    }
    // Three objects become three items with ids of their own, but remain one entry in `_gains`
    // with the amount 3. Anything else is a single item.
    for (int left = type == ItemType::OBJECT ? amount : 1; left > 0; --left) {
        if (type == ItemType::OBJECT) item.idInstance = _world.NewId();
        _player.items.push_back(item);
        _given.push_back(item);
    }
    if (type == ItemType::BODY_PARTS) {
        // The row exists, as Find has checked above. The recursion ends after one level, since a
        // colour brings nothing else, and colours already owned are skipped.
        for (const BodyPartMaterial& slot : catalogs.bodyParts.GetItem(idItem)->bodyPartMaterial) {
            Give(ItemType::COLOR, slot.idColor);
        }
    }
}

void WorldChanges::Give(const std::vector<StructItemData>& items) {
    for (const StructItemData& item : items) {
        // An amount of 0 or less counts as 1 here, whereas the other Give ignores it.
        Give(item.itemType, item.idItem, std::max(1, item.amount));
    }
}

services::DataArray WorldChanges::statistics() const {
    return ListToTrama(_statistics);
}

services::DataObject WorldChanges::Tell(services::DataObject out) const {
    return out.PutArray("userStatistics", statistics())
        .PutArray("objects", ListToTrama(_given))
        .PutArray("structItemData", ListToTrama(_gains));
}

services::DataObject WorldChanges::TellPrize(RewardType type, int pack) const {
    return Tell(services::DataObject{}
                    .PutInt("taskRewardType", int(type))
                    .PutInt("packIndex", pack)
                    .PutInt("indexGiftAnimation", -1));
}
