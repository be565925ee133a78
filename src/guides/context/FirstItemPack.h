#pragma once

#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "data/GameData.h"
#include "data/tutorials/ItemPacks.h"
#include "rooms/objects/ObjectPreview.h"

#include <random>

// Which pack of furniture the tutorial gives on this device. It is drawn once, and is never the
// kitchen.
struct FirstItemPack {
    static int GetPackIndex() {
        constexpr const char* key = "firstItemPackReward";
        constexpr int kitchen = 2;
        int pack = Qelm_PersistentDataManager::GetInteger(key, -1);
        if (pack >= 0 && pack < static_cast<int>(ItemPacks::All.size())) return pack;
        pack = static_cast<int>(std::random_device{}() % ItemPacks::All.size());
        if (pack == kitchen) pack = 0;
        Qelm_PersistentDataManager::SaveInteger(key, pack);
        return pack;
    }

    // Loads the furniture, so that it is there when the prize is shown.
    static void Preload() {
        for (const std::string_view model : ItemPacks::All[GetPackIndex()]) {
            if (auto* row = GameData::objectCatalog().GetItemByPrefabName(model))
                ObjectPreview(*row, row->materialInstance).Load();
        }
    }
};
