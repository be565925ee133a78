#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/StructItemData.h"
#include "data/bags/AbstractBagItem.h"
#include "engine/core/Callback.h"

#include <functional>
#include <string_view>
#include <unordered_map>

// One of the player's inventories: an ordered list of entries of one kind, with fast lookup by key.
// It follows the pushes "AddItemsToBag", "AddItemToBag", "RemoveItemFromBag" and
// "RemoveItemsFromBag" for its kind.
//
// GameData has a bag for each kind. TypedBag returns the entries as their own class.
class ItemBag : public engine::Trackable, public IReceiveTrama {
public:
    // `className` is what logs call the bag.
    ItemBag(ItemType itemType, std::string_view className);
    ItemBag(const ItemBag&) = delete;
    ItemBag& operator=(const ItemBag&) = delete;

    bool ready = false; // false until the download has filled it

    // Raised when an entry of that kind is added or removed, and when the amount of a component
    // changes. If the bag has the component already, OnAdd passes the item that was sent, not the
    // bag's own entry.
    using ItemEvent = engine::Event<const std::shared_ptr<AbstractBagItem>&>;
    static ItemEvent& OnAdd(ItemType itemType);
    static ItemEvent& OnRemove(ItemType itemType);

    ItemType itemType() const { return _itemType; }
    const BagItems& items() const { return _elements; }

    void Initialize(BagItems items); // keeps their order, raises no events
    void Destroy() { UnsuscribeTramas(); }

    // Inserts at `index`. If the bag already has this component, only its amount is set. Refused
    // and logged: items of another kind than the bag's, and duplicates of anything but components.
    void AddItem(std::shared_ptr<AbstractBagItem> item, int index = 0);

    // Removes the entry, or `amount` of a component. Returns the entry, or null if there is none.
    std::shared_ptr<AbstractBagItem> RemoveItem(std::string_view idForHashTable, int amount);
    std::shared_ptr<AbstractBagItem> RemoveItem(const std::shared_ptr<AbstractBagItem>& item);

    // Null when there is none.
    std::shared_ptr<AbstractBagItem> GetItemById(std::string_view idForHashTable) const;
    std::shared_ptr<AbstractBagItem> GetItemById(int id) const;
    std::shared_ptr<AbstractBagItem> GetItemByIndex(int index) const;
    std::shared_ptr<AbstractBagItem> GetRandomItem() const;
    int GetIndexByItemId(std::string_view idForHashTable) const; // -1 when there is none
    int GetAmountItems() const { return static_cast<int>(_elements.size()); }

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    // --- Over all bags: objects, components, colours, textures, stickers and body parts ---
    static bool CheckItemsAreAvailable(const std::vector<StructItemData>& items);
    static std::shared_ptr<AbstractBagItem> GetItemFromBag(ItemType itemType, int idItem);
    static void RemoveItemsFromBag(const std::vector<StructItemData>& items);
    static std::shared_ptr<AbstractBagItem>
    RemoveItemFromBag(ItemType itemType, std::string_view idForHashTable, int amount);

protected:
    ItemBag(ItemType itemType, std::string_view className, std::vector<std::string_view> tramas);

    // Whether this bag handles an entry that a push adds or removes.
    virtual bool Accepts(const AbstractBagItem& item) const;
    virtual void RaiseAdd(const std::shared_ptr<AbstractBagItem>& item);
    virtual void RaiseRemove(const std::shared_ptr<AbstractBagItem>& item);

private:
    void UnsuscribeTramas();
    void Take(std::string_view key);
    void Refuse(std::string_view why, const AbstractBagItem& item) const;

    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };

    const ItemType _itemType;
    const std::string_view _className;
    const std::vector<std::string_view> _tramas;
    BagItems _elements;
    // The first entry with each key.
    std::unordered_map<std::string, std::shared_ptr<AbstractBagItem>, Hash, std::equal_to<>> _byId;
};

// A bag whose entries are all of one class.
template<class Item>
class TypedBag : public ItemBag {
public:
    using ItemBag::ItemBag;

    std::shared_ptr<Item> GetItemById(std::string_view idForHashTable) const {
        return Cast(ItemBag::GetItemById(idForHashTable));
    }
    std::shared_ptr<Item> GetItemById(int id) const { return Cast(ItemBag::GetItemById(id)); }
    std::shared_ptr<Item> GetItemByIndex(int index) const {
        return Cast(ItemBag::GetItemByIndex(index));
    }
    std::shared_ptr<Item> GetRandomItem() const { return Cast(ItemBag::GetRandomItem()); }

protected:
    static std::shared_ptr<Item> Cast(const std::shared_ptr<AbstractBagItem>& item) {
        return std::static_pointer_cast<Item>(item);
    }
};
