#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/StructItemData.h"
#include "data/bags/AbstractBagItem.h"
#include "engine/core/Callback.h"

#include <functional>
#include <string_view>
#include <unordered_map>

// One of the player's inventories: entries of one kind in their order, found by their keys in
// constant time. It follows the pushes "AddItemsToBag", "AddItemToBag", "RemoveItemFromBag" and
// "RemoveItemsFromBag" for its kind.
//
// Each kind has its bag: see GameData. TypedBag gives the entries as the class they are.
class ItemBag : public engine::Trackable, public IReceiveTrama {
public:
    // `className` stands in logs; `tramas` are the pushes that it follows.
    ItemBag(ItemType itemType, std::string_view className);
    ItemBag(const ItemBag&) = delete;
    ItemBag& operator=(const ItemBag&) = delete;

    bool ready = false; // false until the download has filled it

    // Whenever an entry comes or goes, in any bag of that kind. A component also comes when its
    // amount is set and goes when some of it does; the event then carries what was told.
    using ItemEvent = engine::Event<const std::shared_ptr<AbstractBagItem>&>;
    static ItemEvent& OnAdd(ItemType itemType);
    static ItemEvent& OnRemove(ItemType itemType);

    ItemType itemType() const { return _itemType; }
    const BagItems& items() const { return _elements; }

    void Initialize(BagItems items); // as they are, without events
    void Destroy() { UnsuscribeTramas(); }

    // To the front, or to a position. An entry of another kind, and one whose key is there, is
    // refused and logged; of a component it sets the amount.
    void AddItem(std::shared_ptr<AbstractBagItem> item, int index = 0);

    // The entry that was found, or null. Of components so many go, of all else the entry.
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

    // Whether the bag takes such an entry from a push.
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
    // The first entry of each key.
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
