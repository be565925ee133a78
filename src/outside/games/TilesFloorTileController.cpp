/*
 * Moves and paints one tile through the states of a round. A routine changes its look each second
 * while it is idle. The round methods set a state and a fixed look, and tweens carry the tile
 * down, where it is hidden, or back up, where it becomes idle again. SetTileData must come first,
 * because both the routine and the way home need the placed object.
 */
#include "outside/games/TilesFloorTileController.h"

#include "data/rooms/Matrix.h"
#include "engine/core/Random.h"
#include "engine/core/SceneObject.h"
#include "engine/render/MeshRenderer.h"
#include "rooms/objects/ObjectRoomController.h"

#include <iterator>

using engine::Vec3;

// The part of a tile's model that changes its look.
static constexpr const char* MESH_TILE_FLOOR_NAME = "ParteAdentro";
static constexpr float FALL_Y = -12;

// One texture holds all the looks of a tile. These are their offsets in it.
static constexpr engine::Vec2 Looks[] = {{0, 0},     {0.25f, 0},  {0.5f, 0},
                                         {0.75f, 0}, {0, -0.25f}, {0.25f, -0.25f}};
static constexpr int SafeLook = 1, UnsafeLook = 5;

void TilesFloorTileController::SetTileData(int id, TilesFloorTileData tileData,
                                           ObjectRoomController& object) {
    _tileData = std::move(tileData);
    _objectRoomController = &object;
    this->object().SetName("GameTile_" + std::to_string(id));
    _looks = StartRoutine(ChangeLooks());
}

// --- Looks ---

engine::Routine TilesFloorTileController::ChangeLooks() {
    while (!_objectRoomController->flagReady()) {
        co_await engine::NextFrame();
    }
    if (!_material) {
        co_await engine::NextFrame(); // its material is set only after flagReady
        TakeMaterial();
        if (_indexMaterial >= 0) ShowLook(_indexMaterial); // a round has begun meanwhile
    }
    if (_indexMaterial < 0) ShowOtherLook();
    while (true) {
        co_await engine::Seconds(1);
        if (_tileData.state == State::Idle) ShowOtherLook();
    }
}

void TilesFloorTileController::TakeMaterial() {
    const engine::SceneObject* part = object().FindBelow(MESH_TILE_FLOOR_NAME);
    auto* renderer = part ? part->GetComponent<engine::MeshRenderer>() : nullptr;
    if (renderer) _material = renderer->Own();
}

void TilesFloorTileController::ShowLook(int index) {
    // The index is kept even without a material, so that ChangeLooks can show a look that was
    // chosen before the model was loaded.
    _indexMaterial = index;
    if (_material) _material->SetVector("_Offset", {Looks[index], 0, 0});
}

void TilesFloorTileController::ShowOtherLook() {
    constexpr int count = std::size(Looks);
    // With look 2 of 6 the sum is 3 to 7, which gives 3, 4, 5, 0 or 1: the same look can't come
    // twice in a row.
    ShowLook(_indexMaterial < 0 ? engine::RandomIndex(count)
                                : (_indexMaterial + 1 + engine::RandomIndex(count - 1)) % count);
}

void TilesFloorTileController::SetBrightness(float brightness) {
    if (_material) _material->SetColor("_BaseColor", {brightness, brightness, brightness, 1});
}

void TilesFloorTileController::UrgentTile(int loops) {
    StopFlash();
    // Each flash is two legs of half a second, down to a brightness of 0.6 and back. So 4 loops
    // last 4 seconds and end at full brightness.
    _flash = engine::StartTween(
                 *this, 0.5f, [] {}, [this](float t) { SetBrightness(1 - 0.4f * t); })
                 .SetEase(engine::Ease::OutSine)
                 .SetLoops(2 * loops, engine::Tween::Loop::Yoyo);
}

void TilesFloorTileController::StopFlash() {
    _flash.Kill();
    // Killing the tween leaves the tile as dark as it was at that moment.
    SetBrightness(1);
}

// --- Rounds ---

// A slow line may tell of the last round's end and of this one's beginning at once: then the tile
// hasn't risen yet.
void TilesFloorTileController::Begin(State state, int look) {
    // The order matters: completing _rising runs Rise, which starts a new _movement, and
    // completing that runs BeIdle, which would overwrite a state set before it.
    _rising.Complete();
    _movement.Complete();
    _tileData.state = state;
    ShowLook(look);
}

void TilesFloorTileController::SetStateSafe() {
    Begin(State::Safe, SafeLook);
}

void TilesFloorTileController::SetStateNotSafe() {
    Begin(State::Unsafe, UnsafeLook);
}

void TilesFloorTileController::SetStateHole() {
    Begin(State::Hole, UnsafeLook);
    // The state stays Hole, so the warning and the fall at the end of the round pass this tile
    // over.
    MoveTo(FALL_Y, 0, &TilesFloorTileController::Hide);
}

void TilesFloorTileController::Fall() {
    StopFlash();
    _tileData.state = State::Fallen;
    // RandomIndex(4) adds 0 to 3, so the tile ends between -12 and -9. With the delay it is hidden
    // 1.25 to 2 seconds from now.
    MoveTo(FALL_Y + static_cast<float>(engine::RandomIndex(4)), engine::RandomBetween(0.25f, 1),
           &TilesFloorTileController::Hide);
}

// A tile that is still falling goes on until it rises.
void TilesFloorTileController::RestorePosition() {
    _rising = engine::CallLater(*this, engine::RandomBetween(0.25f, 1),
                                {this, &TilesFloorTileController::Rise});
}

void TilesFloorTileController::Rise() {
    object().SetActive(true);
    StopFlash();
    StopRoutine(_looks); // ChangeLooks still runs, unless the tile has been hidden
    _looks = StartRoutine(ChangeLooks());
    // The height comes from the room's data, since the object's own position is still the fallen
    // one.
    const float home =
        Matrix::GetVector3FromTile(_objectRoomController->roomObjectData().position).y;
    MoveTo(home, 0, &TilesFloorTileController::BeIdle);
}

void TilesFloorTileController::MoveTo(float height, float delay,
                                      void (TilesFloorTileController::*end)()) {
    // Without this an old fall could go on against the rise, and its Hide would switch the tile
    // off again.
    _movement.Kill();
    const Vec3 at = object().position();
    _movement = engine::MoveInWorldTo(object(), {at.x, height, at.z}, 1)
                    .SetEase(engine::Ease::InExpo)
                    .SetDelay(delay)
                    .OnComplete({this, end});
}

void TilesFloorTileController::Hide() {
    object().SetActive(false);
}

void TilesFloorTileController::BeIdle() {
    _tileData.state = State::Idle;
}
