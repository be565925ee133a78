/*
 * Reads the answers that fill the player's bags, and a few other facts about the player. ReadBag
 * does the work for the bags: it builds the entries from the array under a given key, filters
 * components, sorts, and delivers the reply type it was given. Which kind, key and order belong to
 * which command is decided in the table at the end. The day's tasks are also merged with those
 * already in the bag.
 */
#include "protocol/bags/BagDownloads.h"

#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "protocol/Reading.h"

#include <algorithm>

void TasksOfTheDay::Apply() const {
    TaskBag& bag = GameData::taskBag();
    // Entries are swapped in this copy, so the reply's own list stays as it arrived.
    BagItems tasks = listBagObjects;
    for (auto& task : tasks) {
        const auto known = bag.GetItemById(task->getIdForHashTable());
        if (!known) continue;
        const auto& told = static_cast<const TaskBagItem&>(*task);
        // Completion only ever goes from false to true here: a task that is complete in the bag
        // stays so even if the server still says false. The next flag simply follows the server.
        known->complete |= told.complete;
        known->rellorable = told.rellorable;
        task = known; // keeps the entry that screens show
    }
    // Only tasks from the new list are handed over, known ones as their old entries and the others
    // as new ones.
    bag.Initialize(std::move(tasks));
}

namespace {

// The order of a bag's entries: as sent, or by a field of their catalog rows.
enum class BagOrder { AsSent, IdUp, OrderDown, LevelUp, Reversed };

template<BagOrder order>
void Sort(BagItems& items) {
    // Compares a number from each entry's catalog row, so each entry must have its row by now. The
    // sort is stable: levels 3, 1, 3 become 1, 3, 3, and the two entries of level 3 keep the order
    // in which they were sent.
    const auto sort = [&](auto compare, int AbstractCatalogItem::*number) {
        std::ranges::stable_sort(items, compare,
                                 [number](const auto& item) { return item->getObjCat()->*number; });
    };
    if constexpr (order == BagOrder::IdUp) sort(std::less(), &AbstractCatalogItem::idItem);
    if constexpr (order == BagOrder::LevelUp) sort(std::less(), &AbstractCatalogItem::level);
    if constexpr (order == BagOrder::OrderDown) {
        sort(std::greater(), &AbstractCatalogItem::orderInCatalog);
    }
    if constexpr (order == BagOrder::Reversed) std::ranges::reverse(items);
}

template<class Reply, ItemType Kind, CommandName Key, BagOrder order = BagOrder::AsSent>
void ReadBag(const services::GameServerEvent& event) {
    BagItems items = AbstractBagItem::ListFromTrama(Kind, event.params->GetArray(Key));
    // Components whose catalog row is inactive never reach the bag's reply. Other kinds are kept
    // whatever their row says.
    if constexpr (Kind == ItemType::COMPONENT) {
        std::erase_if(items, [](const auto& item) { return !item->getObjCat()->activeInCatalog; });
    }
    Sort<order>(items);
    Deliver(Reply({std::move(items)}));
}

void OnGetRankingStats(const services::GameServerEvent& event) {
    Deliver(IncomingGetRankingStats(
        {ListFromTrama<DropSystemUserStatsData>(event.params->GetArray("rankingStats"))}));
}

void OnGetSecretCodeStatus(const services::GameServerEvent& event) {
    Deliver(IncomingGetSecretCodeStatus({event.params->GetTextArray("secretCodeStatus")}));
}

void OnGetPendingPrizes(const services::GameServerEvent& event) {
    Deliver(IncomingHasGetPendingPrizes({event.params->GetBool("hasPendingPrizes")}));
}

} // namespace

static const bool registeredBagDownloads = [] {
    using enum ItemType;
    using enum BagOrder;
    // Every download is marked as awaited, since it answers a request.
    const auto add = [](std::string_view name, void (*read)(const services::GameServerEvent&)) {
        return Commands::Add({{.name = name, .read = read, .awaited = true}});
    };
    add("GetBagObjects", ReadBag<IncomingGetBagObjects, OBJECT, "objects", IdUp>);
    add("GetBagStickers", ReadBag<IncomingGetBagStickers, STICKER, "objects", IdUp>);
    add("GetBagTextures", ReadBag<IncomingGetBagTextures, TEXTURE, "objects", IdUp>);
    add("GetBagColors", ReadBag<IncomingGetBagColors, COLOR, "objects", OrderDown>);
    add("GetBagEmoji", ReadBag<IncomingGetBagEmoji, EMOJI, "objects">);
    add("GetBagAnimations", ReadBag<IncomingGetBagAnimations, ANIMATIONS, "objects">);
    add("GetBagZarvelTrack", ReadBag<IncomingGetBagZarvelTrack, ZARVEL_TRACK, "objects", LevelUp>);
    add("GetBagComponent", ReadBag<IncomingGetBagComponents, COMPONENT, "objects", IdUp>);
    add("GetBagTasks", ReadBag<IncomingGetBagTasks, TASK, "tasks", Reversed>);
    add("GetBagBankBundle", ReadBag<IncomingGetBagBankBundle, BANK_BUNDLE, "bankBundle", IdUp>);
    add("GetBagBodyParts", ReadBag<IncomingGetBagBodyParts, BODY_PARTS, "bodyParts">);
    // Missions are built as TASK entries too, but their reply holds a plain BagContent, so the
    // merging in TasksOfTheDay does not apply to them.
    add("GetBagTutorialMissions",
        ReadBag<IncomingGetBagTutorialMissions, TASK, "tutorialMissions", IdUp>);
    add("GetRankingStats", OnGetRankingStats);
    add("GetSecretCodesStatus", OnGetSecretCodeStatus);
    return add("GetHasPendingPrizes", OnGetPendingPrizes);
}();
