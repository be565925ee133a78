/*
 * Requests the models and materials that a room needs and keeps the keys still awaited in a set.
 * Load adds a key and subscribes to it, ReceiveLoadedItem unsubscribes and removes it, and an
 * empty set means that the room can be built.
 */
#include "rooms/scene/PreloadObjectsManager.h"

#include "data/catalogs/ObjectCatalogItem.h"
#include "data/rooms/RoomData.h"
#include "data/rooms/RoomInformation.h"

void PreloadObjectsManager::PreloadObjects(const RoomData& roomData) {
    for (const RoomObjectData& object : roomData.objects) {
        Load<Qelm_LoaderItemModel>(object.objCat->namePrefab);
    }
    for (const char* shell : {"Wall_floor_g_1", "Floor_a"}) {
        Load<Qelm_LoaderItemModel>(shell);
    }
    Load<Qelm_LoaderItemMaterial>("Mat_InvalidMaterial");

    const int type = roomData.idRoom;
    if (type == RoomInformation::Park || type == RoomInformation::Forest) {
        Load<Qelm_LoaderItemModel>("Outside_" + std::to_string(type));
    }
    if (type == RoomInformation::TileGameRoom) {
        Load<Qelm_LoaderItemMaterial>("Mat_GameRoomTile");
        Load<Qelm_LoaderItemMaterial>("Mat_rim2");
    }
}

template<class Item>
void PreloadObjectsManager::Load(const std::string& key) {
    Qelm_Loader& loader = Qelm_Loader::Instance();
    const auto* known = loader.GetItem(key);
    // Keys that are loaded or already awaited are skipped, so ten equal chairs cause one request.
    // An item that failed earlier is requested again.
    if ((known && known->hasSucceeded()) || !_elementsToLoad.insert(key).second) return;
    // Subscribes before loading, so that an item delivered during LoadItem is not missed.
    loader.Suscribe(this, key);
    loader.LoadItem<Item>(key);
}

void PreloadObjectsManager::ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) {
    Qelm_Loader::Instance().Unsuscribe(this, item.id());
    // The key goes whatever the result was, so a failed item does not hold up the room.
    _elementsToLoad.erase(item.id());
}

void PreloadObjectsManager::UnsuscribeElements() {
    for (const std::string& key : _elementsToLoad) {
        Qelm_Loader::Instance().Unsuscribe(this, key);
    }
    _elementsToLoad.clear();
}
