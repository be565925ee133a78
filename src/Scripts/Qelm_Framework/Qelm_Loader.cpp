/*
 * Takes a request through three stages: a queue that a routine empties in batches, the item's own
 * loading, and a list of results that OnUpdate hands to the subscribers. Items report through one
 * static event, and the loader only notes the result there. Subscription changes wait too, and
 * OnUpdate applies them before it delivers, so a receiver may subscribe, unsubscribe or ask for
 * more during a delivery.
 */
#include "Scripts/Qelm_Framework/Qelm_Loader.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "engine/animation/AnimatorController.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/World.h"
#include "engine/render/Material.h"
#include "engine/render/Model.h"
#include "engine/ui/Sprite.h"

#include <algorithm>

ENGINE_COMPONENT(Qelm_Loader);

void Qelm_Loader::Initialize() {
    Qelm_LoaderAbstractItem::OnItemLoadedResult += {this, &Qelm_Loader::OnItemLoadedResult};
    StartRoutine(LoadInBatches());
}

void Qelm_Loader::LoadItem(Item item) {
    // Copied first, because the next statement may move the item away.
    const std::string id = item->id();
    const Item& cached = _items.try_emplace(id, std::move(item)).first->second;
    _listItemsToLoad.insert(id);
    // ERROR makes Load report at once instead of loading, so a missing key reaches its subscribers
    // like any other result.
    if (!AssetKeyExists(id)) cached->SetItemError();
    // Known items are queued as well: Load reports a finished one again, for whoever asked now.
    _queueAssetsToLoad.push_back(cached);
}

void Qelm_Loader::LoadItems(const std::vector<Item>& items) {
    for (const Item& item : items) {
        LoadItem(item);
    }
}

engine::Routine Qelm_Loader::LoadInBatches() {
    constexpr std::size_t BatchSize = 50;
    constexpr float WaitBatchTime = 0.03f;
    while (true) {
        // With 120 items waiting, three rounds take 50, 50 and 20. The count is fixed up front, so
        // requests made during Load don't lengthen the round.
        for (auto left = std::min(BatchSize, _queueAssetsToLoad.size()); left > 0; --left) {
            const Item item = std::move(_queueAssetsToLoad.front());
            _queueAssetsToLoad.pop_front();
            item->Load();
        }
        co_await engine::Seconds(WaitBatchTime);
    }
}

void Qelm_Loader::OnItemLoadedResult(Qelm_LoaderAbstractItem& item) {
    const auto found = _items.find(item.id());
    // Items outside the cache raise the same event; comparing pointers drops one that merely
    // shares a key.
    const bool isOurs = found != _items.end() && found->second.get() == &item;
    if (!isOurs || std::ranges::count(_listItemsToDeliver, &item)) return;
    _listItemsToDeliver.push_back(&item);
}

void Qelm_Loader::OnUpdate() {
    for (const DataToCommit& data : std::exchange(_listSuscribersToCommit, {})) {
        if (data.typeCommit == TypeCommit::SUSCRIBE) {
            SuscribeCommit(data);
        } else {
            UnsuscribeCommit(data);
        }
    }
    // The member is emptied first: a result reported during a delivery lands in the fresh list and
    // goes out in the next update.
    for (Qelm_LoaderAbstractItem* item : std::exchange(_listItemsToDeliver, {})) {
        Deliver(*item);
    }
}

// Subscriptions change only between deliveries, so that the lists can be walked as they are.
void Qelm_Loader::Deliver(Qelm_LoaderAbstractItem& item) {
    const auto found = _itemsDeliveries.find(item.id());
    if (found != _itemsDeliveries.end()) {
        for (const Suscriber& each : found->second) {
            // Once the life has ended, the target pointer must not be followed.
            if (each.life) each.target->ReceiveLoadedItem(item);
        }
    }
    // Failed items are erased too, so a bad key can't hold back OnAllItemsLoaded.
    _listItemsToLoad.erase(item.id());
    if (_listItemsToLoad.empty()) OnAllItemsLoaded.Invoke();
}

// --- Subscriptions ---

void Qelm_Loader::Commit(Suscriber suscriber, std::string_view idItem, TypeCommit typeCommit) {
    _listSuscribersToCommit.push_back({std::string(idItem), std::move(suscriber), typeCommit});
}

void Qelm_Loader::SuscribeCommit(const DataToCommit& data) {
    std::vector<Suscriber>& suscribers = _itemsDeliveries[data.id];
    // Ended subscribers go first, or a new object at the same address would count as a duplicate.
    std::erase_if(suscribers, [](const Suscriber& each) { return !each.life; });
    if (std::ranges::count(suscribers, data.suscriber)) {
        return Qelm_DebugConsole::ErrorLog("Qelm_Loader:SuscribeCommit",
                                           "SuscribeCommit already exist:" + data.id);
    }
    suscribers.push_back(data.suscriber);
}

void Qelm_Loader::UnsuscribeCommit(const DataToCommit& data) {
    const auto found = _itemsDeliveries.find(data.id);
    if (found == _itemsDeliveries.end()) return;
    // Equality compares targets alone, so the empty life from Unsuscribe doesn't matter.
    std::erase(found->second, data.suscriber);
    if (found->second.empty()) _itemsDeliveries.erase(found);
}

// --- What there is ---

Qelm_LoaderAbstractItem* Qelm_Loader::GetItem(std::string_view id) const {
    const auto found = _items.find(id);
    return found == _items.end() ? nullptr : found->second.get();
}

engine::SceneObject* Qelm_Loader::GetModel(std::string_view id, engine::SceneObject* parent) const {
    const auto* item = GetItem<Qelm_LoaderItemModel>(id);
    return item ? item->GetModel(parent) : nullptr;
}

// True if any of these five kinds has the key, whatever kind the item is.
bool Qelm_Loader::AssetKeyExists(std::string_view key) const {
    auto& assets = world().System<engine::Assets>();
    return assets.Exists<engine::Model>(key) || assets.Exists<engine::Sprite>(key) ||
           assets.Exists<engine::Material>(key) || assets.Exists<engine::AnimatorController>(key) ||
           assets.Exists<engine::AudioClip>(key);
}
