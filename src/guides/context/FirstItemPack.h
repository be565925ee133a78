#pragma once

#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "data/GameData.h"
#include "data/tutorials/ItemPacks.h"
#include "rooms/objects/ObjectPreview.h"

#include <random>

// Which pack of furniture the tutorial gives on this device: drawn once. Nobody begins with a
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

    // So that nobody has to wait for the furniture when it comes out of the box.
    static void Preload() {
        for (const std::string_view model : ItemPacks::All[GetPackIndex()]) {
            if (auto* row = GameData::objectCatalog().GetItemByPrefabName(model))
                ObjectPreview(*row, row->materialInstance).Load();
        }
    }
};
