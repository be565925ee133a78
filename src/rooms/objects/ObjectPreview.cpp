/*
 * Asks the loader for a model and for the material of each part that has one, and keeps their keys
 * in one list, which IsLoaded polls until all of them have settled.
 */
#include "rooms/objects/ObjectPreview.h"

#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "rooms/objects/MaterialsManager.h"
#include "rooms/objects/ObjectRoomController.h"

#include <algorithm>

void ObjectPreview::Load() {
    if (!_row) return;
    Qelm_Loader::Instance().LoadItem<Qelm_LoaderItemModel>(_row->namePrefab);
    _awaited = {_row->namePrefab};
    const auto& parts = _row->materialStruct;
    for (std::size_t i = 0; i < std::min(parts.size(), _look.size()); ++i) {
        const std::string source = MaterialsManager::GetMaterialName(parts[i], _look[i]);
        if (source.empty()) continue;
        MaterialsManager::SendMaterialToLoad(source);
        _awaited.push_back(source);
    }
}

// An empty list means that nothing has been asked for yet; without that test all_of would call it
// loaded.
bool ObjectPreview::IsLoaded() const {
    return !_awaited.empty() && std::ranges::all_of(_awaited, [](const std::string& key) {
        const auto* item = Qelm_Loader::Instance().GetItem(key);
        return item && item->state() >= Qelm_LoaderItemState::SUCCEED;
    });
}

ObjectRoomController* ObjectPreview::Make() const {
    return _row ? ObjectRoomController::GetNewObjectRoomController(_row, _look, false) : nullptr;
}
