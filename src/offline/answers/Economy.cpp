/*
 * Answers the requests that change what the player owns: purchases, crafting, clothes, coins,
 * collected components and tasks. The functions don't write to bags or coins themselves. They read
 * the present amounts from GameData, work out new entries or totals, and deliver these as
 * messages, just as a server would. Where a request brings both goods and a reply, the goods are
 * delivered first.
 */
#include "data/GameData.h"
#include "data/bags/BagTramas.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/ObjectBagItem.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "engine/core/World.h"
#include "offline/Answers.h"
#include "offline/InstanceIdGenerator.h"
#include "offline/OfflineUser.h"
#include "protocol/avatar/Skin.h"
#include "protocol/outside/Stations.h"
#include "protocol/store/Purchases.h"
#include "protocol/tasks/Tasks.h"
#include "protocol/user/UserStatistics.h"

using Rewards = std::vector<StructItemData>;

// --- Bags ---

static std::shared_ptr<ObjectBagItem> NewObject(ObjectCatalogItem& row) {
    // Each call takes a new instance id, so buying the same row twice gives two objects.
    return std::make_shared<ObjectBagItem>(row, InstanceIdGenerator::GetInstanceIdText(),
                                           row.materialInstance, row.extraPropsDefault, true, 1000);
}

// The entry that adds `amount` to a component: bags expect the new total.
static std::shared_ptr<ComponentBagItem> MoreOf(ComponentCatalogItem& row, int amount) {
    // With 90 owned and an amount of 3 the entry says 93; a component that the player doesn't have
    // yet counts from 0.
    const auto owned = GameData::componentBag().GetItemById(row.idItem);
    return std::make_shared<ComponentBagItem>(row, amount + (owned ? owned->amount() : 0), 1000);
}

// The totals are worked out before anything is delivered, so a component may appear only once in
// `granted`: a second entry would start from the same old total. Ids without a catalog row are
// left out.
static void GrantComponents(const Rewards& granted) {
    BagItems items;
    for (const StructItemData& each : granted) {
        if (auto* row = GameData::componentCatalog().GetItem(each.idItem))
            items.push_back(MoreOf(*row, each.amount));
    }
    Deliver(IncomingAddItemsToBag(std::move(items)));
}

// --- Store and workshop: nothing is charged ---

template<class Row>
static std::shared_ptr<AbstractBagItem> NewPaint(const AbstractCatalog<Row>& catalog, int id) {
    Row* row = catalog.GetItem(id);
    return row ? std::make_shared<PaintItem<Row>>(*row, true, 1000) : nullptr;
}

// Returns null for an id without a row and for a type that isn't listed, so callers have to check.
// Components are sold singly: who owns 90 gets an entry of 91.
static std::shared_ptr<AbstractBagItem> NewItem(ItemType itemType, int id) {
    switch (itemType) {
    case ItemType::OBJECT: {
        ObjectCatalogItem* row = GameData::objectCatalog().GetItem(id);
        return row ? NewObject(*row) : nullptr;
    }
    case ItemType::COMPONENT: {
        ComponentCatalogItem* row = GameData::componentCatalog().GetItem(id);
        return row ? MoreOf(*row, 1) : nullptr;
    }
    case ItemType::COLOR:
        return NewPaint(GameData::colorCatalog(), id);
    case ItemType::TEXTURE:
        return NewPaint(GameData::textureCatalog(), id);
    case ItemType::STICKER:
        return NewPaint(GameData::stickerCatalog(), id);
    case ItemType::BODY_PARTS: {
        BodyPartsCatalogItem* row = GameData::bodyPartsCatalogManager().GetItem(id);
        return row ? std::make_shared<BodyPartsBagItem>(*row, 1000) : nullptr;
    }
    default:
        return nullptr;
    }
}

static void BuyItem(const OutputCatalogBuyItem& request) {
    if (auto item = NewItem(request.itemType, request.idItem))
        Deliver(IncomingAddItemToBag(std::move(item)));
    // Comes after the item, so that the item has already been delivered when the store hears of
    // its success.
    Deliver(IncomingGeneralTrama(OutputCatalogBuyItem::Id, Qelm_TramaResult::OPERATION_SUCCEED));
}

static void CraftItem(const OutputCraftItem& request) {
    if (ObjectCatalogItem* row = GameData::objectCatalog().GetItem(request.idItem))
        Deliver(IncomingAddItemToBag(NewObject(*row)));
    // The reply repeats the request and, as in BuyItem, follows the object.
    Deliver(IncomingCraftItem({request}));
}

// Also gives the player what he lacks for the look. Answers a frame later: the wardrobe blocks
// itself after sending, and the answer must come after that.
static void ChangeSkin(const OutputUserChangeSkin& request) {
    // The reply is built now and captured by value, because the reference to the request may no
    // longer be valid when the posted function runs.
    engine::World::Current().Post([changed = IncomingUserChangeSkin({request})] {
        BagItems bought;
        // A request without a skin is treated as an empty look.
        for (const auto* item : GetListObjectsToBuyFromSkin(changed.skin.value_or(Skin()))) {
            if (auto made = NewItem(item->itemType(), item->idItem))
                bought.push_back(std::move(made));
        }
        // The clothes come before the look, so that the player has been given them by the time he
        // wears them.
        Deliver(IncomingAddItemsToBag(std::move(bought)));
        Deliver(changed);
    });
}

// --- Bank ---

static UserStatisticInformation Coins(UserStatistic which, int variation) {
    // Gives both the new total and the change: 4555 coins and a variation of 300 make 4855 and
    // 300. Any statistic other than COINS is read as silver coins.
    const UserInformation& user = GameData::userInformation();
    const int owned = which == UserStatistic::COINS ? user.coins : user.silverCoins;
    return {user.userId, which, owned + variation, variation};
}

static std::vector<UserStatisticInformation> Exchange(const BankBundleCatalogItem& bundle) {
    // Type 0 only adds coins. Type 1 trades coins for silver: with 666 silver and 4555 coins, a
    // bundle of amount 50 and price 20 gives the totals 716 and 4535. Other types change nothing.
    switch (bundle.bundleType) {
    case 0:
        return {Coins(UserStatistic::COINS, bundle.amount)};
    case 1:
        return {Coins(UserStatistic::SILVER_COINS, bundle.amount),
                Coins(UserStatistic::COINS, -bundle.price)};
    default:
        return {};
    }
}

static void BuyCoins(const OutputBuyBankBundle& request) {
    BoughtBundle bought{{}, request.idBankBundle};
    // For an unknown bundle the list stays empty, but both messages still go out, so the request
    // gets its reply.
    if (const auto* bundle = GameData::bankBundleCatalog().GetItem(request.idBankBundle))
        bought.listUserStatisticInformation = Exchange(*bundle);
    // Has to come before the next line, which moves `bought` away together with the list that is
    // copied here.
    Deliver(IncomingChangeAvatarStatistic({bought.listUserStatisticInformation}));
    Deliver(IncomingBuyBankBundle(std::move(bought)));
}

// --- Collecting ---

static Rewards Components(std::initializer_list<std::pair<int, int>> idsAndAmounts) {
    Rewards rewards;
    for (const auto& [id, amount] : idsAndAmounts) {
        rewards.push_back({ItemType::COMPONENT, id, amount});
    }
    return rewards;
}

static void PlayGame(const OutputOnMiniGameComplete& request) {
    GrantComponents(Components({{0, 100}, {1, 100}, {2, 100}, {3, 100}}));
    Deliver(IncomingOnMiniGameComplete(
        {request.idGame, Components({{0, 20}, {1, 21}, {2, 22}, {3, 23}})}));
}

static void TakeBubble(const OutputBubbleComponentCollection& request) {
    // The same list is granted and reported, so what the reply shows agrees with what the bag
    // receives.
    const Rewards batteries = Components({{8, 2}});
    GrantComponents(batteries);
    Deliver(IncomingBubbleComponentCollection(
        {OfflineUser::Id(), request.bubbleId, request.bubbleIdInstance, batteries}));
}

static void ShakeTree(const OutputTreeComponentCollection& request) {
    const Rewards wood = Components({{0, 3}});
    // Who owns 90 of component 0 gets a bag entry of 93, while the reply names only the 3 that
    // were gained.
    GrantComponents(wood);
    Deliver(IncomingTreeComponentCollection({request.treeId, OfflineUser::Id(), true, wood}));
}

// --- Tasks ---

static void CompleteTask(const OutputTasksComplete& request) {
    // The silver is sent only inside the prize, as a total and a change: 666 becomes 966, with a
    // change of 300.
    const PrizeBundleData silver{
        .listUserStatisticInformation = {Coins(UserStatistic::SILVER_COINS, 300)}};
    Deliver(IncomingTaskComplete({silver, request.idInstance, 1}));
}

static void ExchangeTask(const OutputTasksRellorable& request) {
    // Whatever task is given up, the new one is made from row 0 under a fresh instance id. The
    // reply pairs it with the old id. If the catalog lacks that row, the request stays unanswered.
    TaskCatalogItem* row = GameData::taskCatalog().GetItem(0);
    if (!row) return;
    auto task = std::make_shared<TaskBagItem>(*row, InstanceIdGenerator::GetInstanceIdText(), 900);
    task->parameterId = 7;
    Deliver(IncomingTaskRellorable({request.idInstance, std::move(task)}));
}

// Runs during static initialization; the constant exists only so that the call is made. A new
// function takes effect once it is listed here, and it must take its request by const reference,
// since On reads the command from that type.
static const bool registeredEconomy = Answers::Add({
    On<BuyItem>,
    On<CraftItem>,
    On<ChangeSkin>,
    On<BuyCoins>,
    On<PlayGame>,
    On<TakeBubble>,
    On<ShakeTree>,
    On<CompleteTask>,
    On<ExchangeTask>,
});
