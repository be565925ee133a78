/*
 * Holds one kind of inventory twice over: a list that gives the order and an index that finds
 * entries by key. Every change must keep both in step, so additions go through AddItem and
 * removals through Take. Pushes reach ReceiveTrama from construction until Destroy, are filtered
 * by Accepts and end in the same AddItem and RemoveItem that game code calls. The static functions
 * at the end pick the bag for a kind and forward to it.
 */
#include "data/bags/ItemBag.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/bags/BagTramas.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/ObjectsBag.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "engine/core/Random.h"

#include <algorithm>
#include <charconv>
#include <map>

using ItemPtr = std::shared_ptr<AbstractBagItem>;

ItemBag::ItemBag(ItemType itemType, std::string_view className)
    : ItemBag(itemType, className,
              {"AddItemsToBag", "AddItemToBag", "RemoveItemFromBag", "RemoveItemsFromBag"}) {}

// The bag keeps views of the name and the message ids, not copies, so their text must outlive it;
// string literals do.
ItemBag::ItemBag(ItemType itemType, std::string_view className,
                 std::vector<std::string_view> tramas)
    : _itemType(itemType), _className(className), _tramas(std::move(tramas)) {
    for (std::string_view trama : _tramas) {
        Qelm_Multiuser::Instance().Suscribe(this, trama);
    }
}

void ItemBag::UnsuscribeTramas() {
    for (std::string_view trama : _tramas) {
        Qelm_Multiuser::Instance().Unsuscribe(this, trama);
    }
}

// --- Events ---

ItemBag::ItemEvent& ItemBag::OnAdd(ItemType itemType) {
    // One event per kind, created on first use, so listeners can register before any bag exists.
    // References into a std::map stay valid when other kinds are added.
    static std::map<ItemType, ItemEvent> events;
    return events[itemType];
}

ItemBag::ItemEvent& ItemBag::OnRemove(ItemType itemType) {
    static std::map<ItemType, ItemEvent> events;
    return events[itemType];
}

void ItemBag::RaiseAdd(const ItemPtr& item) {
    OnAdd(_itemType).Invoke(item);
}

void ItemBag::RaiseRemove(const ItemPtr& item) {
    OnRemove(_itemType).Invoke(item);
}

// --- Changes ---

void ItemBag::Initialize(BagItems items) {
    _elements = std::move(items);
    _byId.clear();
    for (const ItemPtr& item : _elements) {
        // With duplicate keys the first entry wins the index, while the later ones stay in the
        // list; Take relies on this.
        _byId.try_emplace(item->getIdForHashTable(), item);
    }
    ready = true;
}

void ItemBag::Refuse(std::string_view why, const AbstractBagItem& item) const {
    // Entries without a catalog row, such as friends, are logged by their key instead.
    const AbstractCatalogItem* row = item.getObjCat();
    Qelm_DebugConsole::ErrorLog(std::string(_className) + ":AddItem",
                                std::string(why) +
                                    (row ? std::to_string(row->idItem) : item.getIdForHashTable()));
}

void ItemBag::AddItem(ItemPtr item, int index) {
    if (!item) return;
    if (item->geItemType() != _itemType) return Refuse("Invalid idItem:", *item);
    // Looks up and inserts in one step. If the key is taken, the index is left as it was and
    // `held` points to the existing entry.
    const auto [held, isNew] = _byId.try_emplace(item->getIdForHashTable(), item);
    if (isNew) {
        // The list has not grown yet, so with three entries an index of 10 becomes 3 and appends,
        // and -1 becomes 0.
        const int position = std::clamp(index, 0, GetAmountItems());
        _elements.insert(_elements.begin() + position, item);
    } else if (item->IsItemCountable()) {
        held->second->SetAmount(item->amount()); // the server sends the new total
    } else {
        return Refuse("Duplicated idItem:", *item);
    }
    // Raised last, so that listeners find the bag already changed.
    RaiseAdd(item);
}

ItemPtr ItemBag::RemoveItem(std::string_view idForHashTable, int amount) {
    // This copy of the pointer keeps the entry alive after Take, for the event and for the caller.
    ItemPtr item = GetItemById(idForHashTable);
    if (!item) {
        Qelm_DebugConsole::ErrorLog("AbstractBag:RemoveItem", "bagItemToRemove==null",
                                    "itemType:" + engine::EnumName(_itemType) +
                                        " id:" + std::string(idForHashTable));
        return nullptr;
    }
    if (item->IsItemCountable()) item->SubAmount(amount);
    // Tested after the subtraction: taking 2 of 5 leaves the component in the bag with 3, taking
    // all 5 removes it.
    if (!item->IsItemCountable() || item->amount() == 0) Take(idForHashTable);
    RaiseRemove(item);
    return item;
}

ItemPtr ItemBag::RemoveItem(const ItemPtr& item) {
    // The item's amount is what gets subtracted, whereas AddItem treats it as the new total.
    // Passing the bag's own entry therefore removes it completely.
    if (item) return RemoveItem(std::string(item->getIdForHashTable()), item->amount());
    Qelm_DebugConsole::ErrorLog("AbstractBag:RemoveItem", "bagItemToRemove==null");
    return nullptr;
}

// Removes the entry that has the key. Another entry with the same key is found from then on.
void ItemBag::Take(std::string_view key) {
    // The key must be in the index, because the result is used unchecked; RemoveItem has made sure
    // of that.
    const auto byId = _byId.find(key);
    // Compares pointers, not keys, so a duplicate with the same key survives.
    std::erase(_elements, byId->second);
    const auto next = std::ranges::find(_elements, key, &AbstractBagItem::getIdForHashTable);
    if (next == _elements.end()) {
        _byId.erase(byId);
    } else {
        // If two entries had the key "7", the index now leads to the second one.
        byId->second = *next;
    }
}

// --- Looking up ---

ItemPtr ItemBag::GetItemById(std::string_view idForHashTable) const {
    const auto found = _byId.find(idForHashTable);
    return found == _byId.end() ? nullptr : found->second;
}

ItemPtr ItemBag::GetItemById(int id) const {
    // Sixteen characters are enough for any 32-bit id; the longest, -2147483648, takes 11.
    char text[16];
    const char* end = std::to_chars(text, text + sizeof text, id).ptr;
    return GetItemById(std::string_view(text, end - text));
}

ItemPtr ItemBag::GetItemByIndex(int index) const {
    return index < 0 || index >= GetAmountItems() ? nullptr : _elements[index];
}

ItemPtr ItemBag::GetRandomItem() const {
    // In an empty bag no index is in range, so GetItemByIndex gives null.
    return GetItemByIndex(engine::RandomIndex(GetAmountItems()));
}

int ItemBag::GetIndexByItemId(std::string_view idForHashTable) const {
    const auto found =
        std::ranges::find(_elements, idForHashTable, &AbstractBagItem::getIdForHashTable);
    return found == _elements.end() ? -1 : static_cast<int>(found - _elements.begin());
}

// --- Pushes ---

bool ItemBag::Accepts(const AbstractBagItem& item) const {
    // BodyPartsBag narrows this to its section, so that only one of the bags sharing a kind takes
    // an item.
    return item.geItemType() == _itemType;
}

void ItemBag::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* push = trama.As<IncomingBagItems>();
    if (!push) return;
    // The four ids this bag subscribes to by default begin with either Add or Remove.
    const bool add = trama.TramaID().starts_with("Add");
    for (const ItemPtr& item : push->bagItems) {
        // A push can mix kinds and goes to every subscribed bag, so items meant for others are
        // skipped without a log line.
        if (!item || !Accepts(*item)) continue;
        if (add) {
            // Each item goes to the front, so a pushed list ends up reversed: A, B pushed onto C
            // gives B, A, C.
            AddItem(item);
        } else {
            RemoveItem(item);
        }
    }
}

// --- Over all bags ---

// The bag of a kind, or null. Body parts have several bags, so the functions below handle them
// separately.
static ItemBag* BagOf(ItemType itemType) {
    switch (itemType) {
    case ItemType::OBJECT:
        return &GameData::objectBag();
    case ItemType::COMPONENT:
        return &GameData::componentBag();
    case ItemType::COLOR:
        return &GameData::colorBag();
    case ItemType::TEXTURE:
        return &GameData::textureBag();
    case ItemType::STICKER:
        return &GameData::stickerBag();
    // Kinds without a bag here, friends among them, make the callers return null without logging.
    default:
        return nullptr;
    }
}

ItemPtr ItemBag::GetItemFromBag(ItemType itemType, int idItem) {
    if (itemType == ItemType::BODY_PARTS)
        return GameData::bodyPartsBagManager().GetItemById(idItem);
    const ItemBag* bag = BagOf(itemType);
    return bag ? bag->GetItemById(idItem) : nullptr;
}

ItemPtr ItemBag::RemoveItemFromBag(ItemType itemType, std::string_view idForHashTable, int amount) {
    if (itemType == ItemType::BODY_PARTS) {
        return GameData::bodyPartsBagManager().RemoveItem(idForHashTable, amount);
    }
    ItemBag* bag = BagOf(itemType);
    return bag ? bag->RemoveItem(idForHashTable, amount) : nullptr;
}

bool ItemBag::CheckItemsAreAvailable(const std::vector<StructItemData>& items) {
    // True for an empty list. An owned colour has amount 1, so asking for 2 of it fails.
    return std::ranges::all_of(items, [](const StructItemData& wanted) {
        const ItemPtr owned = GetItemFromBag(wanted.itemType, wanted.idItem);
        return owned && owned->amount() >= wanted.amount;
    });
}

void ItemBag::RemoveItemsFromBag(const std::vector<StructItemData>& items) {
    for (const StructItemData& item : items) {
        // An item that is not found does not stop the loop, and nothing already removed is put
        // back. Callers that need all or nothing have to ask CheckItemsAreAvailable first.
        RemoveItemFromBag(item.itemType, std::to_string(item.idItem), item.amount);
    }
}
