// What coins and money buy, and what is made in the workshop.
#include "data/RecordKeys.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "server/TypedText.h"
#include "server/WorldRules.h"
#include "server/WorldServer.h"

#include <algorithm>
#include <optional>
#include <set>

using services::DataObject;

namespace {

// The purchases for money that have been credited: the ids that the phone's store gave them.
struct Credited {
    static constexpr std::string_view Key = "credited";
    std::vector<std::string> purchases;
};

} // namespace

template<>
struct Describe<Credited> {
    static constexpr RecordInfo Info{"Credited"};
    static void Keys(auto& key, auto& r) { key("purchases", r.purchases); }
};

namespace {

DataObject WithObject(const WorldChanges& changes, DataObject out = {}) {
    out = changes.Tell(std::move(out));
    if (!changes.given().empty()) out.PutObject("object", ToTrama(changes.given().front()));
    return out;
}

// --- Store ---

// The track's reward that unlocks this kind of item in the store, level by level. Nothing for kinds
// without levels.
std::optional<RewardType> LevelOf(ItemType type) {
    switch (type) {
    case ItemType::COLOR:
        return RewardType::COLOR_LEVEL;
    case ItemType::STICKER:
        return RewardType::STICKER_LEVEL;
    case ItemType::TEXTURE:
        return RewardType::TEXTURE_LEVEL;
    default:
        return std::nullopt;
    }
}

void Buy(const WorldRequest& r) {
    const auto type = ItemType(r.in.GetInt("itemType"));
    const auto kind = LevelOf(type);
    const AbstractCatalogItem* row = kind || type == ItemType::OBJECT
                                         ? r.world.catalogs.Find(type, r.in.GetInt("idItem"))
                                         : nullptr;
    if (!row || !row->activeInCatalog || row->GetCurrentPrice() < 0 || r.player.IsBagFull()) {
        return r.Refuse();
    }
    if (kind && (r.player.Owns(type, row->idItem) ||
                 row->level > WorldRules::UnlockedLevel(r.world.catalogs, *kind, r.player.level))) {
        return r.Refuse();
    }
    if (r.player.Purse(row->currencyType) < row->GetCurrentPrice()) return r.Refuse();
    WorldChanges changes(r.world, r.player);
    changes.AddCoins(row->currencyType, -row->GetCurrentPrice());
    changes.Give(type, row->idItem);
    r.Answer(WithObject(changes));
}

// --- Workshop ---

// Whether the player has all ingredients. `instances`: the objects that he gives where the formula
// takes any object with a tag.
bool HasIngredients(const WorldRequest& r, const WorldFormula& formula,
                    const std::vector<std::string>& instances) {
    auto next = instances.begin();
    for (const StructItemData& unit : formula.ingredients) {
        if (unit.itemType != ItemType::TAG) {
            if (!r.player.Has(unit)) return false;
            continue;
        }
        for (int i = 0; i < unit.amount; ++i, ++next) {
            const WorldItem* object =
                next == instances.end() ? nullptr : r.player.FindObject(*next);
            if (!object || !r.world.catalogs.objects.GetItem(object->idItem)->HasTag(unit.idItem)) {
                return false;
            }
        }
    }
    return next == instances.end() &&
           std::set(instances.begin(), instances.end()).size() == instances.size();
}

void Craft(const WorldRequest& r) {
    const int idItem = r.in.GetInt("idItem");
    const auto formula = r.world.catalogs.formulas.find(idItem);
    const ObjectCatalogItem* row = r.world.catalogs.objects.GetItem(idItem);
    const auto& instances = r.in.GetTextArray("listIdInstances");
    const int unlocked =
        WorldRules::UnlockedLevel(r.world.catalogs, RewardType::OBJECT_LEVEL, r.player.level);
    if (!row || formula == r.world.catalogs.formulas.end() || !formula->second.isActive ||
        row->level > unlocked || !HasIngredients(r, formula->second, instances)) {
        return r.Refuse();
    }
    const int energy = WorldRules::Configuration().GetEnergyRequiredToCraftItem(*row);
    if (r.player.energy < energy || r.player.IsBagFull()) return r.Refuse();

    for (const StructItemData& unit : formula->second.ingredients) {
        if (unit.itemType != ItemType::TAG) r.player.Take(unit);
    }
    for (const std::string& instance : instances) {
        r.player.Remove(*r.player.FindObject(instance));
    }
    WorldChanges changes(r.world, r.player);
    changes.Add(UserStatistic::ENERGY, -energy);
    changes.Give(ItemType::OBJECT, idItem);
    // `changes` lacks the ingredients: the client takes them out of its bag itself.
    r.Answer(WithObject(changes, DataObject{}
                                     .PutInt("itemType", int(ItemType::OBJECT))
                                     .PutInt("idItem", idItem)
                                     .PutTextArray("listIdInstances", instances)));
}

// --- Bank ---

enum BundleType { GoldForMoney, SilverForGold, Offer };

void BuySilver(const WorldRequest& r) {
    const BankBundleCatalogItem* bundle =
        r.world.catalogs.bank.GetItem(r.in.GetInt("bankBundleId"));
    if (!bundle || bundle->bundleType != SilverForGold || r.player.coins < bundle->price) {
        return r.Refuse();
    }
    WorldChanges changes(r.world, r.player);
    changes.Add(UserStatistic::COINS, -bundle->price);
    changes.Add(UserStatistic::SILVER_COINS, bundle->amount);
    r.Answer(changes.Tell(DataObject{}.PutInt("bankBundleId", bundle->idItem)));
}

// A purchase comes again if the program was killed before it could be confirmed: it then succeeds
// without giving anything. Without a `purchaseId` the client only asks whether this world would
// credit the product, before it lets the player pay.
void Credit(const WorldRequest& r) {
    const std::string& purchase = r.in.GetText("purchaseId");
    const std::string& product = r.in.GetText("iapItemId");
    const BankBundleCatalogItem* bundle = r.world.catalogs.bank.GetItemByIAPItemId(product);
    if (!r.world.settings.playMoney || !bundle || purchase.size() > TypedText::Longest) {
        return r.Refuse();
    }
    // The world has one list for all players: whoever signs in next on the same phone must not get
    // the purchase again.
    auto& credited = r.world.Of<Credited>().purchases;
    const bool isKnown = std::ranges::count(credited, purchase) > 0;
    const bool isNew = !purchase.empty() && !isKnown;
    if (!isKnown && r.player.IsBagFull()) return r.Refuse();
    WorldChanges changes(r.world, r.player);
    changes.Add(UserStatistic::COINS, isNew ? bundle->amount : 0);
    if (isNew) {
        credited.push_back(purchase);
        // Forgets the oldest: phones send a purchase again soon or never, and the whole list is
        // stored with each change of the world.
        if (credited.size() > 200) credited.erase(credited.begin());
        r.world.SaveWorld();
        changes.Give(bundle->listStructItemData);
    }
    r.Answer(changes.Tell(DataObject{}
                              .PutText("purchaseId", purchase)
                              .PutText("iapItemId", product)
                              .PutInt("bundleType", bundle->bundleType)));
}

} // namespace

static const bool registered = WorldCommands::Add({
    {"BuyItemFromCatalog", Buy},
    {"CraftItem", Craft},
    {"BuyBankBundle", BuySilver},
    {"creditPurchase", Credit},
});
