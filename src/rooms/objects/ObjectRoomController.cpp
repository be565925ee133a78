/*
 * Keeps an object's record (cells, flip, material of each part) and paints the model from it.
 * Initialice stores the record and SetReady starts the painting; in between, a change of paint
 * goes into the record alone and shows up later. The methods that change a part check the index
 * and the catalog id, write the record, then go through ApplyMaterialToPart, the one way to the
 * material loader. The rest works on the same record or on the scene object: the bounce of a
 * selection, colliders for touch, flips, and the cells from which a seat is entered.
 */
#include "rooms/objects/ObjectRoomController.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/rooms/TileManager.h"
#include "engine/core/Tween.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "rooms/objects/ExtraPropsManager.h"

#include <algorithm>
#include <array>

using engine::Ease;
using engine::SceneObject;

static void LogObjectError(std::string_view method, std::string_view message,
                           const std::string& error) {
    Qelm_DebugConsole::ErrorLog("ObjectRoomController:" + std::string(method), message, error);
}

std::string ObjectRoomController::LogName() const {
    return "idObj:" + std::to_string(_roomObjectData.objCat->idItem) +
           " idInstance:" + _roomObjectData.idInstance;
}

// --- Life ---

// Shows floors unlit: in pictures the light falls straight on them, and would bleach pale ones.
static void ShowAsItIs(SceneObject& part) {
    if (const auto material = part.GetComponent<engine::MeshRenderer>()->Own())
        material->SetFloat("_Glow", 1);
}

// Lets lamps and screens shine in pictures as they do in rooms.
static void ShowItsLight(SceneObject& part) {
    // The event hands over a direct child of the object, so the controller is found on its parent.
    const RoomObjectData& data =
        part.parent()->GetComponent<ObjectRoomController>()->roomObjectData();
    const auto& properties = data.objCat->extraProps;
    // The record may hold fewer states than the catalog row has properties, or more; what has no
    // counterpart is left out.
    for (std::size_t i = 0; i < std::min(properties.size(), data.extraProps.size()); ++i) {
        if (properties[i].materialLayer != part.name()) continue;
        if (const auto material = part.GetComponent<engine::MeshRenderer>()->Own())
            material->SetInt("_Boolean", data.extraProps[i].currentState);
    }
}

ObjectRoomController* ObjectRoomController::GetNewObjectRoomController(RoomObjectData data,
                                                                       bool addExtraProp) {
    // The overload below turns a null row into an empty record, which ends here with a log line
    // and null.
    if (!data.objCat) {
        Qelm_DebugConsole::ErrorLog("ObjectCatalog:GetNewObjectRoomController", " idObj=null");
        return nullptr;
    }
    SceneObject* model = Qelm_Loader::Instance().GetModel(data.objCat->namePrefab);
    if (!model) return nullptr;
    model->SetPosition({0, -100, 0});
    // The component goes on the model itself, so the model's children are the parts, and part ids
    // work as child indexes.
    auto& controller = model->AddComponent<ObjectRoomController>();
    // Both are needed: a preview passes false, so even a lamp with properties gets no
    // ExtraPropsManager there and takes its recorded state from ShowItsLight.
    const bool isInteractive = addExtraProp && !data.objCat->extraProps.empty();
    // The handlers must be in place before SetReady, which paints all parts; a part dressed at
    // once would otherwise be missed.
    if (data.objCat->IsFloor()) controller.OnPartDressed += ShowAsItIs;
    if (!isInteractive) controller.OnPartDressed += ShowItsLight;
    controller.Initialice(std::move(data));
    controller.SetReady();
    if (isInteractive) {
        auto& properties = model->AddComponent<ExtraPropsManager>();
        properties.Initialice(controller);
        properties.SetReady();
    }
    return &controller;
}

ObjectRoomController* ObjectRoomController::GetNewObjectRoomController(
    ObjectCatalogItem* row, std::vector<MaterialStructInstance> look, bool addExtraProp) {
    return GetNewObjectRoomController(
        row ? RoomObjectData::OfNewObject(*row, std::move(look)) : RoomObjectData(), addExtraProp);
}

// The first look goes into the history at once, so that the first change can be undone back to it.
// Needs a record with a catalog row, since the later checks read objCat without testing it.
void ObjectRoomController::Initialice(RoomObjectData data) {
    _roomObjectData = std::move(data);
    _objectRoomHistory.AddMaterial(_roomObjectData.materialInstance);
    _objectMaterialLoaderManager = std::make_unique<ObjectMaterialLoaderManager>(*this);
}

void ObjectRoomController::SetReady() {
    // Must be set before painting, because ApplyMaterialToPart returns at once without it.
    _flagReady = true;
    ApplyCurrentMaterial();
}

// --- Look ---

bool ObjectRoomController::VerifyMaterials(const std::vector<MaterialStructInstance>& materials,
                                           std::string_view method) const {
    // The catalog row sets the count: for a row with 3 parts, a list of 2 materials is refused.
    // Two lines are logged, the second with the caller's name.
    if (materials.size() == _roomObjectData.objCat->materialStruct.size()) return true;
    LogObjectError("VerifyMaterials", "different amount parts", LogName());
    LogObjectError(method, "Verify Materials Failed", LogName());
    return false;
}

// Both lists are checked before anything changes, as one index runs through the two; a refused
// list leaves the look as it was. ApplyCurrentMaterial passes the record's own list, so source and
// target may be the same elements.
void ObjectRoomController::ApplyMaterial(const std::vector<MaterialStructInstance>& materials) {
    if (!VerifyMaterials(materials, "ApplyMaterial")) return;
    if (!VerifyMaterials(_roomObjectData.materialInstance, "ApplyMaterial")) return;
    for (std::size_t i = 0; i < materials.size(); ++i) {
        _roomObjectData.materialInstance[i].UpdateMaterialValues(materials[i]);
        ApplyMaterialToPart(static_cast<int>(i), false);
    }
}

void ObjectRoomController::ApplyCurrentMaterial() {
    ApplyMaterial(_roomObjectData.materialInstance);
}

// Leaves the record alone, so ApplyCurrentMaterial brings the real look back.
void ObjectRoomController::ApplyInvalidMaterial() {
    for (std::size_t i = 0; i < _roomObjectData.materialInstance.size(); ++i) {
        ApplyMaterialToPart(static_cast<int>(i), true);
    }
}

void ObjectRoomController::ApplyMaterialToPart(int index, bool flagInvalidMaterial) {
    // Silent, unlike the checks below: painting before the model is there is normal, and SetReady
    // makes up for it from the record.
    if (!_flagReady) return;
    if (!VerifyMaterials(_roomObjectData.materialInstance, "ApplyMaterialToPart")) return;
    if (!IsPart(index, "ApplyMaterialToPart")) return;
    _objectMaterialLoaderManager->ApplyMaterialToPart(index, flagInvalidMaterial);
}

bool ObjectRoomController::IsPart(int index, std::string_view method) const {
    if (index >= 0 && std::size_t(index) < _roomObjectData.materialInstance.size()) return true;
    LogObjectError(method, "Invalid Index", LogName() + " index:" + std::to_string(index));
    return false;
}

// The index is tested first, so a wrong one is logged alone, without a second line about the
// paint. A null paint means that the catalog gave nothing for the id.
bool ObjectRoomController::MayPaint(int index, const AbstractCatalogItem* paint,
                                    std::string_view method, std::string_view message,
                                    const std::string& which) const {
    if (!IsPart(index, method)) return false;
    if (!paint) LogObjectError(method, message, LogName() + which);
    return paint != nullptr;
}

void ObjectRoomController::ChangeColorToPart(int index, int idColor) {
    if (!MayPaint(index, GameData::colorCatalog().GetItem(idColor), "ChangeLayerColor",
                  "Invalid color", " idColor:" + std::to_string(idColor))) {
        return;
    }
    // Written even while the model is still loading; the call below then does nothing, and
    // SetReady paints the new color.
    _roomObjectData.materialInstance[index].colorId1 = idColor;
    ApplyMaterialToPart(index, false);
}

void ObjectRoomController::ChangeStickerToPart(int index, int idSticker) {
    if (!MayPaint(index, GameData::stickerCatalog().GetItem(idSticker), "ChangeStickerToPart",
                  "Invalid Sticker", " idSticker:" + std::to_string(idSticker))) {
        return;
    }
    _roomObjectData.materialInstance[index].stckId = idSticker;
    ApplyMaterialToPart(index, false);
}

void ObjectRoomController::ChangeTextureToPart(int index, int idTexture) {
    if (!MayPaint(index, GameData::textureCatalog().GetItem(idTexture), "ChangeTextureToPart",
                  "Invalid Texture", " idTexture:" + std::to_string(idTexture))) {
        return;
    }
    // Raised before the record changes, so listeners can still read the old texture id there.
    OnChangeTexture.Invoke(index, idTexture);
    _roomObjectData.materialInstance[index].txtId = idTexture;
    ApplyMaterialToPart(index, false);
}

// --- Selection ---

void ObjectRoomController::StartSelectionEffect() {
    if (!_roomObjectData.objCat->isRemovable) return;
    // A second tap during a bounce must start again from scale 1, not from the size reached so
    // far.
    ClearSelectionEffect();
    constexpr float Half = 0.5f; // seconds
    constexpr int X = 0, Y = 1;
    engine::Sequence bounce;
    // Both axes run together: up to 1.1 in the first half second, back to 1 in the next. The z
    // axis isn't scaled.
    for (const int axis : {Y, X}) {
        bounce.Insert(0, engine::ScaleAxisTo(object(), axis, 1.1f, Half).SetEase(Ease::InBack));
        bounce.Insert(Half, engine::ScaleAxisTo(object(), axis, 1, Half).SetEase(Ease::OutBack));
    }
}

void ObjectRoomController::ClearSelectionEffect() {
    if (!_roomObjectData.objCat->isRemovable) return;
    // Tweens go first, or a running one could overwrite the scale that is set next.
    engine::KillTweens(object(), true);
    object().SetLocalScale(engine::Vec3(1));
}

// --- Touch ---

static constexpr std::array ColliderNames{"Collider", "zCollider"};

// There are three cases. Without a child of either name the object gets a box. A child without a
// mesh renderer is just switched on. A child with one lends its mesh to a collider on the object
// and is hidden, so that the shape isn't drawn.
void ObjectRoomController::AddCollider() {
    SceneObject* shape = nullptr;
    for (const char* name : ColliderNames) {
        // The first name that is found wins: "zCollider" counts only if there is no "Collider".
        if (!shape) shape = object().FindPath(name);
    }
    if (!shape) {
        Qelm_SceneObjectUtils::AddBoxCollider(object());
        return;
    }
    const auto* renderer = shape->GetComponent<engine::MeshRenderer>();
    if (!renderer) return shape->SetActive(true); // it has a collider of its own
    auto* collider = GetComponent<engine::MeshCollider>();
    // An existing mesh collider is used again, so a repeated call doesn't pile up colliders and
    // also turns on one that HideSelfCollider has turned off.
    if (!collider) collider = &object().AddComponent<engine::MeshCollider>();
    collider->SetMesh(renderer->mesh());
    collider->SetEnabled(true);
    shape->SetActive(false);
}

void ObjectRoomController::HideSelfCollider() {
    for (const char* name : ColliderNames) {
        if (SceneObject* shape = object().FindPath(name)) shape->SetActive(false);
    }
    if (auto* collider = GetComponent<engine::Collider>()) collider->SetEnabled(false);
}

bool ObjectRoomController::SelectObjectForExtraProp() {
    auto* properties = GetComponent<ExtraPropsManager>();
    if (!properties || _roomObjectData.objCat->extraProps.empty()) return false;
    properties->SendObjectSelectedToAllExtraProp();
    return true;
}

// --- Place ---

void ObjectRoomController::SetNextFlip() {
    // Changes the record alone; neither the scene object nor the cells in the grid turn with it.
    _roomObjectData.flip = GetNextFlip();
}

void ObjectRoomController::SetPrevFlip() {
    _roomObjectData.flip = FlipUtils::GetPrevFlip(_roomObjectData.flip);
}

FlipTypes ObjectRoomController::GetNextFlip() const {
    return FlipUtils::GetNextFlip(_roomObjectData.flip);
}

static bool IsSeat(const Tile& tile) {
    return TileManager::IsTileSittable(tile.type);
}

bool ObjectRoomController::IsSittableObject() const {
    return std::ranges::any_of(_roomObjectData.objCat->tiles(), IsSeat);
}

// Adds three offsets: the object's cell, the seat within the object, and one step from the seat.
// With the object at (5, 5), a turned seat at (1, 0) and a step of (0, -1), the entry is (6, 4).
// The height comes from the object and the seat alone.
std::vector<Tile> ObjectRoomController::GetPossiblesPositionsForSeat() const {
    const Tile& place = _roomObjectData.position;
    std::vector<Tile> entries;
    // A copy, because ApplyFlip turns it while the catalog row is shared by all objects of its
    // kind.
    for (Tile seat : _roomObjectData.objCat->tiles()) {
        if (!IsSeat(seat)) continue;
        seat.ApplyFlip(_roomObjectData.flip);
        const int facing = TileManager::GetTileTypeOrientation(seat.type);
        // The sum wraps around the four directions: facing 3 with flip 2 gives 5 % 4 = 1.
        const Tile before = TileManager::GetTileBeforeStairTile(
            (facing + static_cast<int>(_roomObjectData.flip)) % 4);
        entries.push_back({place.gridx + seat.gridx + before.gridx,
                           place.gridy + seat.gridy + before.gridy, place.gridz + seat.gridz});
    }
    return entries;
}
