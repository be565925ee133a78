/*
 * Fills a room object with its model. If the loader has the model already, it is taken at once;
 * otherwise blocks are shown, the loader is asked, and ReceiveLoadedItem takes the model when word
 * comes. Both ways end in TakeModel, which moves the parts over and then wakes the controller and
 * its properties. The controller must have its record before Initialice is called here.
 */
#include "rooms/objects/ObjectRoomLoader.h"

#include "business/GameSettings.h"
#include "data/rooms/Matrix.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/GroundShade.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Model.h"
#include "rooms/edit/TextureBlend.h"
#include "rooms/objects/ExtraPropsManager.h"
#include "rooms/objects/MaterialsManager.h"
#include "rooms/objects/ObjectRoomController.h"

#include <algorithm>

// Adds a soft shadow at the foot of small objects. They hide their real shadow, and would seem to
// float without this one.
static void Ground(engine::SceneObject& thing) {
    constexpr float Flat = 0.08f;
    constexpr float Small = 0.597f; // lower than tables, which show the shades of what they carry
    const engine::Bounds bounds = engine::BoundsBelow(thing);
    const engine::Vec3 size = bounds.Size();
    const float width = std::max(size.x, size.z);
    // Compares the lowest point with the object's own position, so things that hang higher get no
    // shadow.
    const bool stands = bounds.min.y - thing.position().y < Flat;
    if (!stands || size.y <= Flat || std::max(width, size.y) >= Small) return;
    // Something 0.3 wide and 0.4 high passes the tests and gets a radius of 0.15 + 0.07 = 0.22; a
    // rug 0.05 high has been sorted out as flat.
    thing.AddComponent<engine::GroundShade>().radius = 0.5f * width + 0.07f;
    for (engine::MeshRenderer* renderer : thing.GetComponentsBelow<engine::MeshRenderer>()) {
        renderer->hidesShades = true;
    }
}

void ObjectRoomLoader::Initialice(ObjectRoomController& controller) {
    _objectRoomController = &controller;
    const RoomObjectData& data = controller.roomObjectData();
    const std::string& key = data.objCat->namePrefab;
    if (!data.objCat->extraProps.empty()) {
        _extraProperties = &object().AddComponent<ExtraPropsManager>();
        _extraProperties->Initialice(controller);
    }

    auto& loader = Qelm_Loader::Instance();
    if (engine::SceneObject* model = loader.GetModel(key)) return TakeModel(*model);
    CreateBlockPreview();
    // Subscribes before asking, so that an answer given at once isn't missed.
    loader.Suscribe(this, key);
    loader.LoadItem<Qelm_LoaderItemModel>(key);
    MaterialsManager::SendMaterialsToLoad(data.objCat->materialStruct, data.materialInstance);
}

void ObjectRoomLoader::ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) {
    auto& loader = Qelm_Loader::Instance();
    loader.Unsuscribe(this, item.id());
    // Without a model the controller never becomes ready here: the blocks stay, and painting
    // changes just the record.
    if (engine::SceneObject* model = loader.GetModel(item.id())) TakeModel(*model);
}

void ObjectRoomLoader::CreateBlockPreview() {
    const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
    if (settings.assetBundle != ASSET_BUNDLE_OPTIONS::LOCAL) return;
    const auto block = world().System<engine::Assets>().Get<engine::Model>("Block_2x2");
    if (!block) return;
    containerBlocks = &object().AddChild("containerBlocks");
    // Takes off the half cell that GetVector3FromTile adds: the object's position has it already.
    containerBlocks->SetLocalPosition({-Matrix::UNIT_MATRIX_Y / 2, 0, -Matrix::UNIT_MATRIX_X / 2});
    for (const Tile& tile : _objectRoomController->roomObjectData().objCat->tiles()) {
        block->Instantiate(world(), containerBlocks)
            .SetLocalPosition(Matrix::GetVector3FromTile(tile));
    }
}

// Parts are found by their child index, so no other child may come before them.
void ObjectRoomLoader::TakeModel(engine::SceneObject& model) {
    // Must be gone at once: a container that lasted until the end of the frame would stay child 0
    // and shift the parts by one.
    if (containerBlocks) containerBlocks->DestroyNow();
    // Moving a part takes it away from the model, so the next one becomes child 0. Counting an
    // index up would skip every second part.
    while (engine::SceneObject* part = model.child(0)) {
        part->SetParent(&object());
    }
    model.DestroyNow();
    // Comes after the move, since painting finds parts by child index and AddCollider looks for
    // its shape by name below this object.
    _objectRoomController->SetReady();
    _objectRoomController->AddCollider();
    TextureBlend::AddTo(*_objectRoomController);
    if (!_objectRoomController->roomObjectData().objCat->IsWallObject()) Ground(object());
    if (_extraProperties) _extraProperties->SetReady();
}
