/*
 * Puts the model of an outside area into the objects' container and prepares its ground: the
 * surfaces get colliders for taps, and the ground itself gets the component for walking. The panel
 * with the area's logic is created last, below the model, and then initialised. Other kinds of
 * room leave both members null; a model that is missing or has no ground leaves the controller
 * null.
 */
#include "rooms/scene/OutsideManager.h"

#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "data/rooms/RoomData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/navigation/NavGround.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneFile.h"
#include "rooms/scene/AbstractOutsideController.h"

using engine::SceneObject;

// Code that handles taps recognises the ground by the name "Collider".
static void AddCollider(SceneObject& surface) {
    // The collider takes its shape from the drawn mesh, so a surface without a renderer gets none.
    const auto* renderer = surface.GetComponent<engine::MeshRenderer>();
    if (!renderer) return;
    const auto mesh = renderer->mesh();
    surface.AddChild("Collider").AddComponent<engine::MeshCollider>().SetMesh(mesh);
}

OutsideManager::OutsideManager(SceneObject& objectsContainer, const RoomData& roomData,
                               const RoomInformation& roomInformation) {
    if (!roomInformation.IsOutside()) return;
    // An idRoom of 7 would give "Outside_7". PreloadObjectsManager builds the same name, so both
    // must change together.
    const std::string model = "Outside_" + std::to_string(roomData.idRoom);
    _area = Qelm_Loader::Instance().GetModel(model, &objectsContainer);
    SceneObject* ground = _area ? _area->FindBelow("Ground") : nullptr;
    if (!ground) return;
    for (const auto& surface : ground->children()) {
        AddCollider(*surface);
    }
    // The loop above reaches only direct children of the ground; the planks lie deeper and need
    // their own call.
    if (SceneObject* planks = ground->FindBelow("Things/Bridge/Planks")) AddCollider(*planks);
    auto walkable = std::make_unique<engine::NavGround>();
    walkable->ready = model;
    ground->AddComponent(std::move(walkable));

    const std::string works = "panels/outside/" + model + ".xml";
    _abstractOutsideController =
        engine::Instantiate(_area->world(), works, _area).GetComponent<AbstractOutsideController>();
    if (_abstractOutsideController) _abstractOutsideController->Init();
}

OutsideManager::~OutsideManager() {
    if (_area) _area->Destroy();
}
