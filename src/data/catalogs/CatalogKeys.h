#pragma once

#include "data/RecordKeys.h"

// The keys that most kinds of catalog rows share. Their Describe calls these functions.
struct CatalogKeys {
    static void Named(auto& key, auto& r) {
        key("idItem", r.idItem);
        key("nameItem", r.nameItem);
        key("namePrefab", r.namePrefab);
    }
    static void Listed(auto& key, auto& r) {
        key("orderInCatalog", r.orderInCatalog);
        key("activeInCatalog", r.activeInCatalog);
    }
    static void Priced(auto& key, auto& r) {
        key("price", r.price);
        key("silverPrice", r.silverPrice);
        key("currencyType", r.currencyType);
        key("level", r.level);
    }
};
