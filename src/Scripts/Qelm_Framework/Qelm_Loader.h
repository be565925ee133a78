#pragma once

#include "Scripts/Qelm_Framework/Qelm_LoaderItem.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

#include <concepts>
#include <deque>
#include <initializer_list>
#include <set>
#include <unordered_map>
#include <vector>

// Receives every result for the keys that it subscribed to, good or bad.
class IReceiveLoadedItem {
public:
    virtual ~IReceiveLoadedItem() = default;
    virtual void ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) = 0;
};

// Loads assets that are not part of a scene, by key and in batches, and keeps one item per key for
// the whole run. Subscribe, ask, and take a copy when the item comes:
//
//     auto& loader = Qelm_Loader::Instance();
//     loader.Suscribe(this, "Chair_j");
//     loader.LoadItem<Qelm_LoaderItemModel>("Chair_j");
//
//     void ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) override {
//         if (!item.hasSucceeded()) return;
//         Qelm_Loader::Instance().Unsuscribe(this, item.id());
//         Show(Qelm_Loader::Instance().GetModel(item.id()));
//     }
//
// Items come in a later frame, never inside the request. A subscription takes effect in the next
// frame, and ends with its component.
class Qelm_Loader : public Qelm_Singleton<Qelm_Loader> {
public:
    using Item = std::shared_ptr<Qelm_LoaderAbstractItem>;

    void Initialize() override;

    // A key that is known already keeps its item, whatever kind is asked for now.
    void LoadItem(Item item);
    void LoadItems(const std::vector<Item>& items);
    template<std::derived_from<Qelm_LoaderAbstractItem> T>
    void LoadItem(std::string id) {
        LoadItem(std::make_shared<T>(std::move(id)));
    }

    template<class T>
    requires std::derived_from<T, IReceiveLoadedItem> && std::derived_from<T, engine::Trackable>
    void Suscribe(T* suscriber, std::string_view idItem) {
        if (suscriber) Commit({suscriber, suscriber->life()}, idItem, TypeCommit::SUSCRIBE);
    }
    void Unsuscribe(IReceiveLoadedItem* suscriber, std::string_view idItem) {
        Commit({suscriber, {}}, idItem, TypeCommit::UNSUSCRIBE);
    }

    Qelm_LoaderAbstractItem* GetItem(std::string_view id) const; // null: never asked for
    template<std::derived_from<Qelm_LoaderAbstractItem> T>
    T* GetItem(std::string_view id) const { // null also when it is of another kind
        return dynamic_cast<T*>(GetItem(id));
    }
    // A new instance; null unless it has been loaded.
    engine::SceneObject* GetModel(std::string_view id, engine::SceneObject* parent = nullptr) const;

    bool AssetKeyExists(std::string_view key) const;

    // Does nothing: assets are small enough to stay for the whole run.
    void CleanItemsCache() {}

    // Raised when everything that was asked for has been delivered.
    engine::Event<> OnAllItemsLoaded;

protected:
    void OnUpdate() override;

private:
    struct Suscriber {
        IReceiveLoadedItem* target;
        engine::Life life;
        bool operator==(const Suscriber& other) const { return target == other.target; }
    };
    enum class TypeCommit { SUSCRIBE, UNSUSCRIBE };
    struct DataToCommit {
        std::string id;
        Suscriber suscriber;
        TypeCommit typeCommit;
    };
    using Deliveries = std::unordered_map<std::string, std::vector<Suscriber>>;

    void Commit(Suscriber suscriber, std::string_view idItem, TypeCommit typeCommit);
    void SuscribeCommit(const DataToCommit& data);
    void UnsuscribeCommit(const DataToCommit& data);
    engine::Routine LoadInBatches();
    void OnItemLoadedResult(Qelm_LoaderAbstractItem& item);
    void Deliver(Qelm_LoaderAbstractItem& item);

    std::map<std::string, Item, std::less<>> _items;
    std::set<std::string, std::less<>> _listItemsToLoad; // asked for and not yet delivered
    std::deque<Item> _queueAssetsToLoad;
    std::vector<DataToCommit> _listSuscribersToCommit;
    Deliveries _itemsDeliveries;
    std::vector<Qelm_LoaderAbstractItem*>
        _listItemsToDeliver; // the items live as long as the manager
};
