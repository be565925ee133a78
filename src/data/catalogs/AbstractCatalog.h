#pragma once

#include "data/StructItemData.h"
#include "engine/core/Random.h"

#include <algorithm>
#include <memory>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

// The rows of one kind, by id and in the order in which they were added. A row's address stays
// valid while the catalog, or somebody who shares the row, keeps it.
template<class T>
class AbstractCatalog {
public:
    AbstractCatalog() = default;
    AbstractCatalog(const AbstractCatalog&) = delete;
    AbstractCatalog& operator=(const AbstractCatalog&) = delete;

    bool ready = false;

    // Replaces all rows. Returns false at the first id that comes twice: the rows before it stay,
    // and `ready` is not set.
    [[nodiscard]] bool Initialize(std::vector<T> items) {
        _owned.clear();
        _rows.clear();
        _byId.clear();
        for (T& item : items) {
            if (!AddItem(std::move(item))) return false;
        }
        return ready = true;
    }

    // Updates the rows whose ids the catalog has already, and adds the others.
    void UpdateItems(std::vector<T> items) {
        for (T& item : items) {
            if (T* held = GetItem(item.idItem)) {
                held->UpdateData(item);
            } else {
                (void)AddItem(std::move(item));
            }
        }
        ready = true;
    }

    [[nodiscard]] bool AddItem(T item) {
        if (_byId.contains(item.idItem)) return false;
        T& row = *_owned.emplace_back(std::make_shared<T>(std::move(item)));
        _rows.push_back(&row);
        _byId.emplace(row.idItem, &row);
        return true;
    }

    // Null when there is none.
    T* GetItem(int id) const {
        const auto found = _byId.find(id);
        return found == _byId.end() ? nullptr : found->second;
    }
    T* GetItemByPrefabName(std::string_view name) const {
        return name.empty() ? nullptr : Find([&](const T& row) { return row.namePrefab == name; });
    }
    T* GetItemByIndex(int index) const {
        return index < 0 || index >= GetAmountItems() ? nullptr : _rows[index];
    }
    T* GetRandomItem() const { return GetItemByIndex(engine::RandomIndex(GetAmountItems())); }

    int GetAmountItems() const { return static_cast<int>(_rows.size()); }
    std::vector<int> GetArrayIds() const {
        std::vector<int> ids;
        for (const T* row : _rows) {
            ids.push_back(row->idItem);
        }
        return ids;
    }

    // The rows of those items that belong to this catalog; unknown ids are left out.
    std::vector<T*> GetObjCatFromStructItemData(const std::vector<StructItemData>& items) const {
        std::vector<T*> found;
        for (const StructItemData& item : items) {
            T* row = item.itemType == T::Kind ? GetItem(item.idItem) : nullptr;
            if (row) found.push_back(row);
        }
        return found;
    }

    // For loops: for (ColorCatalogItem* row : catalog.rows())
    const std::vector<T*>& rows() const { return _rows; }

    template<class Condition>
    T* Find(Condition condition) const {
        const auto found =
            std::ranges::find_if(_rows, [&](const T* row) { return condition(*row); });
        return found == _rows.end() ? nullptr : *found;
    }

private:
    std::vector<std::shared_ptr<T>> _owned;
    std::vector<T*> _rows;
    std::unordered_map<int, T*> _byId;
};
