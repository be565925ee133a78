/*
 * Dresses the parts of an object as their assets arrive. ApplyMaterialToPart puts a material on at
 * once if its source has loaded; otherwise it notes the part in _waiting and subscribes through
 * WaitFor. When the asset comes, ReceiveLoadedItem calls ApplyMaterialToPart again for the parts
 * that wait for it. _waiting holds the last request of each part, while _awaited holds the sources
 * that are subscribed to.
 */
#include "rooms/objects/ObjectMaterialLoaderManager.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "data/GameData.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "engine/render/MeshRenderer.h"
#include "rooms/objects/MaterialsManager.h"
#include "rooms/objects/ObjectRoomController.h"

void ObjectMaterialLoaderManager::ApplyMaterialToPart(int index, bool flagInvalidMaterial) {
    const RoomObjectData& data = _objectRoomController.roomObjectData();
    const MaterialStructObjCat& part = data.objCat->materialStruct[index];
    const MaterialStructInstance& look = data.materialInstance[index];
    const std::string source = MaterialsManager::GetMaterialName(part, look);
    if (source.empty()) {
        return Qelm_DebugConsole::ErrorLog(
            "ObjectMaterialLoaderManager:ApplyMaterialToPart", "nameMaterial=null",
            _objectRoomController.LogName() + " index:" + std::to_string(index));
    }
    const auto* item = Qelm_Loader::Instance().GetItem(source);
    if (!item || !item->hasSucceeded()) {
        // Replaces an earlier request of this part. If its former source arrives later, the name
        // no longer matches and the part is left alone.
        _waiting[index] = {source, flagInvalidMaterial};
        return WaitFor(source);
    }
    // The part may still be waiting for the source of an earlier look, which must not dress it
    // again.
    _waiting.erase(index);
    if (auto material = MaterialsManager::GenerateMaterialFromSource(part, look)) {
        Put(index, flagInvalidMaterial, std::move(material));
    }
}

void ObjectMaterialLoaderManager::WaitFor(const std::string& source) {
    // Several parts can wait for the same source; only the first one subscribes and starts the
    // loading.
    if (!_awaited.insert(source).second) return;
    auto& loader = Qelm_Loader::Instance();
    loader.Suscribe(this, source);
    const auto* item = loader.GetItem(source);
    const bool isOnItsWay = item && (item->state() == Qelm_LoaderItemState::NONE ||
                                     item->state() == Qelm_LoaderItemState::LOADING);
    // Also requests a source again whose earlier loading failed.
    if (!isOnItsWay) loader.LoadItem<Qelm_LoaderItemMaterial>(source);
}

void ObjectMaterialLoaderManager::ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) {
    // Ends the subscription before anything else, so that a later WaitFor for the same source can
    // subscribe anew. After a failure the parts stay in _waiting with their old materials.
    Qelm_Loader::Instance().Unsuscribe(this, item.id());
    _awaited.erase(item.id());
    if (!item.hasSucceeded()) return;
    // Goes through a copy, because ApplyMaterialToPart changes _waiting during the loop.
    for (const auto& [index, data] : std::map(_waiting)) {
        if (data.nameMaterial == item.id()) ApplyMaterialToPart(index, data.invalidMaterial);
    }
}

void ObjectMaterialLoaderManager::Put(int index, bool flagInvalidMaterial,
                                      engine::MaterialRef material) {
    const RoomObjectData& data = _objectRoomController.roomObjectData();
    const MaterialStructObjCat* part = &data.objCat->materialStruct[index];
    // The part's id is the index of the child. A negative one is caught before the cast, which
    // would turn it into a huge number.
    engine::SceneObject* child =
        part->id < 0 ? nullptr : _objectRoomController.object().child(std::size_t(part->id));
    if (!child) {
        return Qelm_DebugConsole::ErrorLog("ObjectRoomController:ApplyMaterialToPart",
                                           "layerId out of range",
                                           "materialObjCat.id:" + std::to_string(part->id));
    }
    const SurfaceItem* surface = GameData::surfaceManager().GetSurfaceItem(part->surfaceType);
    // Sticker 0 stands for no sticker, so the part is hidden instead of painted.
    const bool isEmptySticker =
        surface && surface->allowSticker && data.materialInstance[index].stckId == 0;
    if (flagInvalidMaterial) {
        // From here on the invalid set's row also decides, by its inactive flag, whether the child
        // is shown. If its material isn't in the table, the normal one stays.
        part = &data.objCat->GetInvalidMaterialObjCat()[index];
        if (auto invalid = MaterialsManager::GetMaterialFromName(part->materialColor)) {
            material = std::move(invalid);
        }
    }
    const bool isShown = !isEmptySticker && !part->inactive;
    child->SetActive(isShown);
    if (!isShown) return;
    if (auto* renderer = child->GetComponent<engine::MeshRenderer>()) {
        renderer->SetMaterial(std::move(material));
        // Comes after SetMaterial, because listeners such as ChangeShaderStateOnTapExtraProp set
        // their state on the new material.
        _objectRoomController.OnPartDressed.Invoke(*child);
    }
}
