#pragma once

#include "Scripts/Qelm_Framework/Qelm_Loader.h"

#include <set>
#include <string>
#include <string_view>

struct RoomData;

// Loads the models and materials of a new room before the room is built. The room doesn't wait for
// those that cannot be loaded.
class PreloadObjectsManager final : public engine::Trackable, public IReceiveLoadedItem {
public:
    void PreloadObjects(const RoomData& roomData);
    bool AreAllItemsLoaded() const { return _elementsToLoad.empty(); }
    void UnsuscribeElements();

    void ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) override;

private:
    template<class Item>
    void Load(const std::string& key);

    std::set<std::string, std::less<>> _elementsToLoad;
};
