/*
 * Handles everything that is bought, crafted, paid for or earned by an advert. Where an item is
 * gained, the reader first puts it into the bag and updates the wallet, and only then delivers the
 * reply, so that subscribers see the new amounts. Bundles and adverts carry their gains in the
 * record itself. Purchases paid with money are matched by their id, in success and in failure.
 */
#include "protocol/store/Purchases.h"

#include "data/GameData.h"
#include "data/bags/ObjectsBag.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "protocol/Reading.h"

using services::DataObject;
using services::GameServerEvent;

template<>
struct Describe<ItemToBuy> {
    static constexpr RecordInfo Info{"OutputCatalogBuyItem"};
    static void Keys(auto& key, auto& r) {
        key("idItem", r.idItem);
        key("itemType", r.itemType);
    }
};
DEFINE_RECORD(ItemToBuy);

template<>
struct Describe<CraftedItem> {
    static constexpr RecordInfo Info{"CraftedItem"};
    static void Keys(auto& key, auto& r) {
        key("idItem", r.idItem);
        key("itemType", r.itemType);
        key("listIdInstances", r.listIdInstances);
    }
};
DEFINE_RECORD(CraftedItem);

template<>
struct Describe<BundleToBuy> {
    static constexpr RecordInfo Info{"OutputBuyBankBundle"};
    static void Keys(auto& key, auto& r) { key("bankBundleId", r.idBankBundle); }
};
DEFINE_RECORD(BundleToBuy);

template<>
struct Describe<BoughtBundle> {
    static constexpr RecordInfo Info{"IncomingBuyBankBundle"};
    static void Keys(auto& key, auto& r) {
        key("bankBundleId", r.bankBundleId);
        // Of the inherited PrizeBundleData, only this list is read here; anything else in it keeps
        // its initial value. AdvertReward is read in the same way.
        key("userStatistics", r.listUserStatisticInformation);
    }
};
DEFINE_RECORD(BoughtBundle);

template<>
struct Describe<PaidPurchase> {
    static constexpr RecordInfo Info{"OutputCreditPurchase"};
    static void Keys(auto& key, auto& r) {
        key("purchaseId", r.purchaseId);
        key("iapItemId", r.iapItemId);
    }
};
DEFINE_RECORD(PaidPurchase);

template<>
struct Describe<WatchedAdvert> {
    static constexpr RecordInfo Info{"OutputAdvertisingComplete"};
    static void Keys(auto& key, auto& r) {
        key("advertisingPlacementId", r.advertisingPlacementId);
    }
};
DEFINE_RECORD(WatchedAdvert);

template<>
struct Describe<AdvertReward> {
    static constexpr RecordInfo Info{"IncomingAdvertisingComplete"};
    static void Keys(auto& key, auto& r) {
        key("advertisingPlacementId", r.placementId);
        key("userStatistics", r.listUserStatisticInformation);
    }
};
DEFINE_RECORD(AdvertReward);

// Takes the ingredients from two places: what the formula lists comes out of the ItemBag, and the
// single objects that the player chose come out of the object bag. If the catalog has no formula
// for `idItem`, nothing is removed, not even the chosen objects.
void MadeItem::Apply() const {
    const auto* formula = GameData::craftFormulaCatalog().GetItem(idItem);
    if (!formula) return;
    ItemBag::RemoveItemsFromBag(formula->GetStructItemDataWithoutTags());
    // Each entry takes one piece: {"a", "b"} makes two calls with a count of 1.
    for (const std::string& idInstance : listIdInstances) {
        GameData::objectBag().RemoveItem(idInstance, 1);
    }
}

// Puts the bought or crafted item into the bag, and then changes the wallet.
static void Apply(const DataObject& in) {
    // A reply without "object" changes only the wallet.
    if (const DataObject* item = in.GetObject("object")) SmartfoxManager::AddItemToBag(item);
    SmartfoxManager::OnUserStatisticsInfo(in);
}

static void OnBuyItemFromCatalog(const GameServerEvent& event) {
    // Only state 0 counts as bought. Any other number becomes OPERATION_ERROR, so subscribers
    // can't tell the server's reasons apart.
    const bool bought = event.params->GetInt("state") == 0;
    if (bought) Apply(*event.params);
    // IncomingGeneralTrama isn't tied to one command, so the name is passed along to say which
    // request it answers.
    Deliver(IncomingGeneralTrama(event.command, bought ? Qelm_TramaResult::OPERATION_SUCCEED
                                                       : Qelm_TramaResult::OPERATION_ERROR));
}

static void OnCraftItem(const GameServerEvent& event) {
    if (!Succeeded<IncomingCraftItem, Rule::Map>(*event.params)) return;
    // This adds the result only. The ingredients are the concern of MadeItem::Apply, which works
    // from the ids in the record delivered below.
    Apply(*event.params);
    Deliver(IncomingCraftItem({ReadRecord<CraftedItem>(*event.params)}));
}

// A refusal names the purchase too: several may be under way.
static void OnCreditPurchase(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    // The ids are read before the state is checked, with the prize still empty, so that a failed
    // reply can carry them.
    CreditedPurchase credit{ReadRecord<PaidPurchase>(in), {}};
    if (const int state = in.GetInt("state")) {
        return Deliver(IncomingCreditPurchase::Failed(state, std::move(credit)));
    }
    // Assigns the prize part alone; `purchaseId` and `iapItemId` stay as read above. Assigning a
    // whole new record here would lose them.
    static_cast<PrizeBundleData&>(credit) = ReadPrize(in);
    credit.bundleType = in.GetInt("bundleType");
    Deliver(IncomingCreditPurchase(std::move(credit)));
}

// Buying and crafting are refused with a general reply, the bundle and the advert with one of
// their own type. "creditPurchase" sets no refusal: the failures made here come from the server's
// state.
static const bool registeredPurchases = Commands::Add({
    {.name = "BuyItemFromCatalog",
     .read = OnBuyItemFromCatalog,
     .refuse = RefuseState,
     .costs = true},
    {.name = "CraftItem", .read = OnCraftItem, .refuse = RefuseState, .costs = true},
    {.name = "BuyBankBundle",
     .read = Read<IncomingBuyBankBundle, Rule::Map>,
     .refuse = Refuse<IncomingBuyBankBundle>,
     .refused = Command::Refused::Unanswered,
     .costs = true},
    {.name = "AdvertisingComplete",
     .read = Read<IncomingAdvertisingComplete, Rule::Map>,
     .refuse = Refuse<IncomingAdvertisingComplete>,
     .refused = Command::Refused::Unanswered},
    {.name = "creditPurchase", .read = OnCreditPurchase},
});
