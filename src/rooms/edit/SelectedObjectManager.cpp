/*
 * Turns taps into a choice of parts of the selected object and into paint requests to the server.
 * Selecting an object rebuilds the list of its paintable parts, on which the defaults and later
 * taps mark where the next paint goes. A paint, undo or redo is entered in the object's history
 * and counted in `_asked`, then shown through OnObjectSelected, and only then sent. While answers
 * are missing, looks() reads the history; after the last one it reads the object's record again,
 * and a refusal puts the history back to its state before the batch.
 */
#include "rooms/edit/SelectedObjectManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/bags/ZarvelTrackBag.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "engine/core/Log.h"
#include "protocol/room/ObjectEdits.h"
#include "rooms/objects/ObjectRoomController.h"

#include <algorithm>
#include <array>

namespace {

// Each kind listed here needs a case in GetLayerData, because the loops over this list use its
// result without a null check.
constexpr std::array Paints{ItemType::COLOR, ItemType::STICKER, ItemType::TEXTURE};

} // namespace

// Both ends belong to the range: {3, 4} has 3 and 4, but not 5.
struct SelectedObjectManager::Range {
    int first, last;
    constexpr bool Has(int index) const { return index >= first && index <= last; }
};

// The parts of a wall, by their `indexInPanel`.
constexpr SelectedObjectManager::Range SelectedObjectManager::WallSurfaces{0, 2},
    SelectedObjectManager::WallSkirtings{3, 4}, SelectedObjectManager::WallStickers{5, 7};

SelectedObjectLayerData* SelectedObjectEditableLayerState::GetLayerData(ItemType itemType) {
    switch (itemType) {
    case ItemType::COLOR:
        return &colorData;
    case ItemType::TEXTURE:
        return &textureData;
    case ItemType::STICKER:
        return &stickerData;
    default:
        return nullptr;
    }
}

SelectedObjectManager::SelectedObjectManager() {
    // ReceiveTrama has a branch for each id in this list, so a new kind of answer needs both.
    Qelm_Multiuser::Instance().Suscribe(
        this,
        {IncomingRemoveObject::Id, IncomingChangeColorObject::Id, IncomingChangeTextureObject::Id,
         IncomingChangeStickerObject::Id, IncomingChangeMaterialObject::Id});
}

// --- The object ---

void SelectedObjectManager::SetObjectSelected(ObjectRoomController& object) {
    if (!flagSelectObjectActive || _objectSelected == &object) return;
    _objectSelected = &object;
    // The count and the list are renewed before the event, because its handlers may ask for
    // looks() or the parts. A count left from the previous object would make looks() read the
    // history instead of the record.
    _asked = {};
    CreateListEditableColors();
    OnObjectSelected.Invoke(object);
    AudioManager::Instance().Play(AUDIO_CLIPS::ITEM_SELECT);
    object.StartSelectionEffect();
    engine::Log("OBJECT SELECTED:" + object.roomObjectData().objCat->namePrefab);
}

void SelectedObjectManager::CleanObjectSelected() {
    // Cleared before the event, so that a handler that asks for the selected object gets null.
    _objectSelected = nullptr;
    _listEditableLayers.clear();
    OnObjectUnselected.Invoke();
}

void SelectedObjectManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (const auto* removed = trama.As<IncomingRemoveObject>()) {
        if (_objectSelected && _objectSelected->roomObjectData().idInstance == removed->idInstance)
            CleanObjectSelected();
        return;
    }
    const bool isRefused = trama.state() != Qelm_TramaResult::OPERATION_SUCCEED;
    if (const auto* color = trama.As<IncomingChangeColorObject>())
        OnAnswer(color->idInstance, isRefused);
    if (const auto* texture = trama.As<IncomingChangeTextureObject>())
        OnAnswer(texture->idInstance, isRefused);
    if (const auto* sticker = trama.As<IncomingChangeStickerObject>())
        OnAnswer(sticker->idInstance, isRefused);
    if (const auto* look = trama.As<IncomingChangeMaterialObject>())
        OnAnswer(look->idInstance, isRefused);
}

// --- Its parts ---

void SelectedObjectManager::CreateListEditableColors() {
    _listEditableLayers.clear();
    const RoomObjectData& data = _objectSelected->roomObjectData();
    const auto& parts = data.objCat->materialStruct;
    const std::string idObjCat = "idObjCat:" + std::to_string(data.objCat->idItem);
    // `layerId` is an index into both lists, so if their lengths differ, the object stays selected
    // but offers no part to paint.
    if (parts.size() != data.materialInstance.size()) {
        Qelm_DebugConsole::ErrorLog("SelectedObjectManager:CreateListEditableColors",
                                    "inconsistence materials", idObjCat);
        return;
    }
    for (int i = 0; i < static_cast<int>(parts.size()); ++i) {
        const MaterialStructObjCat& part = parts[i];
        if (part.inactive || part.uneditable || part.noApplyColor) continue;
        const SurfaceItem* surface = GameData::surfaceManager().GetSurfaceItem(part.surfaceType);
        if (!surface) {
            Qelm_DebugConsole::ErrorLog(
                "SelectedObjectManager:AutoSelectColor", "invalid surface item",
                idObjCat + " idSurface:" + std::to_string(part.surfaceType));
            continue;
        }
        // Skipped parts take no `indexInPanel`. If part 1 of four is uneditable, the layers get
        // the panel indexes 0, 1, 2 and the layer ids 0, 2, 3.
        Layer layer{.materialObjCat = part,
                    .indexInPanel = static_cast<int>(_listEditableLayers.size()),
                    .layerId = i};
        layer.colorData.allow = surface->allowColor;
        layer.textureData.allow = surface->allowTexture;
        layer.stickerData.allow = surface->allowSticker;
        _listEditableLayers.push_back(std::move(layer));
    }
    // Locked parts must lose `allow` first, because the default choice goes by it.
    if (IsWall()) HideWhatIsLocked();
    SelectByDefault();
}

bool SelectedObjectManager::IsWall() const {
    return _objectSelected && _objectSelected->roomObjectData().objCat->IsWall();
}

void SelectedObjectManager::HideWhatIsLocked() {
    ZarvelTrackBag& track = GameData::zarvelTrackBag();
    const bool skirtings = track.CanEditWallSocles(), stickers = track.CanEditWallStickers();
    for (Layer& layer : _listEditableLayers) {
        const bool lockedSkirting = !skirtings && WallSkirtings.Has(layer.indexInPanel);
        const bool lockedSticker = !stickers && WallStickers.Has(layer.indexInPanel);
        if (!lockedSkirting && !lockedSticker) continue;
        // A locked part stays in the list, so the indexes of the parts after it don't shift and
        // the wall ranges still fit.
        layer.hideUILayer = true;
        layer.colorData.allow = false;
        if (lockedSticker) layer.stickerData.allow = false;
    }
}

void SelectedObjectManager::SelectByDefault() {
    for (const ItemType paint : Paints) {
        SelectFirst(paint);
    }
    if (!IsWall()) return;
    // For a wall, the first part alone is not enough: colour and texture start on all the surfaces
    // 0 to 2 that accept them, even if the player may already paint them one by one.
    for (const ItemType paint : {ItemType::COLOR, ItemType::TEXTURE}) {
        Unselect(paint);
        Select(paint, WallSurfaces);
    }
    Select(ItemType::STICKER, WallStickers);
}

std::vector<SelectedObjectManager::Layer>
SelectedObjectManager::GetLayersSelected(ItemType itemType) const {
    std::vector<Layer> selected;
    std::ranges::copy_if(_listEditableLayers, std::back_inserter(selected), [&](const Layer& each) {
        const auto* data = each.GetLayerData(itemType);
        return data && data->isSelected;
    });
    return selected;
}

bool SelectedObjectManager::HasItemTypeLayerSelected(ItemType itemType) const {
    return !GetLayersSelected(itemType).empty();
}

// --- Choosing parts ---

void SelectedObjectManager::Select(ItemType itemType, Range range) {
    // `itemType` must be one of Paints here and in the methods below that don't check for null.
    // Parts outside the range keep their state, so this only adds to the choice.
    for (Layer& layer : _listEditableLayers) {
        auto* data = layer.GetLayerData(itemType);
        if (data->allow && range.Has(layer.indexInPanel)) data->isSelected = true;
    }
}

// Until the player may paint the parts of a wall one by one, all parts of a group are selected
// together.
void SelectedObjectManager::SelectGroupOf(ItemType itemType, int index) {
    if (!IsWall()) return;
    ZarvelTrackBag& track = GameData::zarvelTrackBag();
    // The skirtings, 3 and 4, belong to neither group and are always chosen singly here.
    if (!track.CanEditWallTextureParts() && WallSurfaces.Has(index)) Select(itemType, WallSurfaces);
    if (!track.CanEditWallStickersParts() && WallStickers.Has(index))
        Select(itemType, WallStickers);
}

void SelectedObjectManager::SelectFirst(ItemType itemType) {
    const auto found = std::ranges::find_if(_listEditableLayers, [&](const Layer& layer) {
        return layer.GetLayerData(itemType)->allow;
    });
    if (found == _listEditableLayers.end()) return;
    found->GetLayerData(itemType)->isSelected = true;
    SelectGroupOf(itemType, found->indexInPanel);
}

void SelectedObjectManager::Unselect(ItemType itemType) {
    for (Layer& layer : _listEditableLayers) {
        layer.GetLayerData(itemType)->isSelected = false;
    }
}

void SelectedObjectManager::AlignOthersTo(ItemType itemType) {
    for (const ItemType other : Paints) {
        if (other == itemType) continue;
        for (Layer& layer : _listEditableLayers) {
            auto* data = layer.GetLayerData(other);
            // The choice for the other kinds is overwritten, not added to. If the chosen part
            // takes textures but no stickers, no sticker part is left, and the next step falls
            // back to the first part that accepts one.
            data->isSelected = data->allow && layer.GetLayerData(itemType)->isSelected;
        }
        if (!HasItemTypeLayerSelected(other)) SelectFirst(other);
    }
}

void SelectedObjectManager::OnMouseDownLayer(ItemType itemType, int indexInPanel) {
    if (indexInPanel < 0 || indexInPanel >= static_cast<int>(_listEditableLayers.size())) {
        Qelm_DebugConsole::ErrorLog(
            "SelectedObjectManager:IsValidIndex", "invalid index:" + std::to_string(indexInPanel),
            _objectSelected
                ? "idObjCat:" + std::to_string(_objectSelected->roomObjectData().objCat->idItem)
                : "");
        return;
    }
    auto* data = _listEditableLayers[indexInPanel].GetLayerData(itemType);
    if (!data || !data->allow) return;
    // Counted before Unselect changes the choice. A tap on an unselected part selects it alone, a
    // tap on one of several selected parts drops it, and a tap on the only selected part leaves it
    // selected, so the choice never becomes empty.
    const bool isOneOfSeveral = data->isSelected && GetLayersSelected(itemType).size() > 1;
    if (!data->isSelected) Unselect(itemType);
    data->isSelected = !isOneOfSeveral;
    // This can bring back the part just dropped: while the surfaces of a wall are painted
    // together, a tap on 1 with 0, 1 and 2 selected ends with all three selected again.
    SelectGroupOf(itemType, indexInPanel);
    AlignOthersTo(itemType);
    OnUpdateLayerSelected.Invoke(itemType, indexInPanel);
}

// --- Painting ---

void SelectedObjectManager::OnMouseDownChangeLayer(ItemType itemType, int id) {
    if (!_objectSelected) return;
    ObjectRoomController& object = *_objectSelected;
    const std::string idInstance = object.roomObjectData().idInstance;
    // These are copies, so the requests below go to the parts chosen at the time of the tap, even
    // if the realignment or a handler of the event changes the choice.
    const std::vector<Layer> layers = GetLayersSelected(itemType);
    if (!layers.empty()) {
        ObjectRoomHistory& history = BeginChange();
        // A full copy of the look, of which only the chosen parts change, so paints that are still
        // unanswered are carried along.
        Looks wished = looks();
        for (const Layer& layer : layers) {
            MaterialStructInstance& look = wished[layer.layerId];
            (itemType == ItemType::COLOR     ? look.colorId1
             : itemType == ItemType::TEXTURE ? look.txtId
                                             : look.stckId) = id;
        }
        history.AddMaterial(std::move(wished));
        // All requests are counted before the first is sent. Three surfaces make 3; if they were
        // counted one by one, an early answer could bring the count to 0 and end the batch too
        // soon.
        _asked.answers += layers.size();
    }
    AlignOthersTo(itemType);
    OnObjectSelected.Invoke(object);
    auto& server = Qelm_Multiuser::Instance();
    for (const Layer& layer : layers) {
        const int part = layer.layerId;
        if (itemType == ItemType::COLOR) {
            server.Send(OutputChangeColorObject({idInstance, part, id}));
        } else if (itemType == ItemType::TEXTURE) {
            server.Send(OutputChangeTextureObject({idInstance, part, id}));
        } else {
            server.Send(OutputChangeStickerObject({idInstance, part, id}));
        }
    }
}

void SelectedObjectManager::Undo(ItemType itemType) {
    if (_objectSelected) Show(BeginChange().Undo(), itemType);
}

void SelectedObjectManager::Redo(ItemType itemType) {
    if (_objectSelected) Show(BeginChange().Redo(), itemType);
}

void SelectedObjectManager::Show(const Looks* looks, ItemType itemType) {
    if (!looks) return;
    // One request carries the look of all parts, so it adds a single answer, whereas a paint adds
    // one for each part.
    ++_asked.answers;
    const OutputChangeMaterialObject request(
        {_objectSelected->roomObjectData().idInstance, *looks});
    AlignOthersTo(itemType);
    OnObjectSelected.Invoke(*_objectSelected);
    Qelm_Multiuser::Instance().Send(request);
}

// --- What the server has not answered yet ---

const SelectedObjectManager::Looks& SelectedObjectManager::looks() const {
    // Once the count is above 0, the history must already hold the wanted look, so callers add to
    // it or step through it before they raise the count.
    return _asked.answers > 0 ? _objectSelected->objectRoomHistory().Current()
                              : _objectSelected->roomObjectData().materialInstance;
}

// Adds the current look first, so that undo can return to it even if it came from somebody else, or
// from painting another wall.
ObjectRoomHistory& SelectedObjectManager::BeginChange() {
    ObjectRoomHistory& history = _objectSelected->objectRoomHistory();
    history.AddMaterial(looks());
    // The copy is made only when no answer is missing, so it covers the whole batch: painting
    // three surfaces and then undoing at once makes 4 answers, and if one is a refusal, the
    // history returns to its state before the first.
    if (_asked.answers == 0) _asked = {.before = history};
    return history;
}

void SelectedObjectManager::OnAnswer(const std::string& idInstance, bool isRefused) {
    if (!_objectSelected) return;
    const RoomObjectData& data = _objectSelected->roomObjectData();
    const bool isOther = data.idInstance != idInstance;
    if (isOther && !data.objCat->affectSameType) return; // painting one wall paints all
    if (!isOther && _asked.answers > 0) {
        _asked.isRefused |= isRefused;
        // Until the last answer the wanted look stays on show, so nothing needs drawing again, and
        // a refusal is only remembered.
        if (--_asked.answers > 0) return;
        // With the count at 0, looks() is back at the record. The history has to follow, or undo
        // and redo would step through looks from the refused batch.
        if (_asked.isRefused) _objectSelected->objectRoomHistory() = std::move(_asked.before);
    }
    // Also reached when no answer was awaited, that is, when the change came from elsewhere.
    OnObjectSelected.Invoke(*_objectSelected);
}
