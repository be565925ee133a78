#pragma once

#include "data/rooms/GameRoomParameters.h"
#include "engine/core/Component.h"
#include "engine/core/Tween.h"
#include "engine/render/Material.h"

class ObjectRoomController;

// Makes a placed object a tile of the tile floor. It changes its look every second until a round
// begins; then it is safe, or falls.
class TilesFloorTileController : public engine::Component {
public:
    using State = TilesFloorTileData::State;

    void SetTileData(int id, TilesFloorTileData tileData, ObjectRoomController& object);
    const std::string& GetIdInstance() const { return _tileData.idInstance; }
    State GetState() const { return _tileData.state; }

    void SetStateSafe();
    void SetStateNotSafe();
    void SetStateHole(); // the tile opens at once
    void UrgentTile(int loops);
    void Fall();
    void RestorePosition(); // puts a fallen tile back into its place

private:
    engine::Routine ChangeLooks();
    void TakeMaterial();
    void ShowLook(int index);
    void ShowOtherLook();
    void SetBrightness(float brightness);
    void StopFlash();
    void Begin(State state, int look);
    void MoveTo(float height, float delay, void (TilesFloorTileController::*end)());
    void Rise();
    void Hide();
    void BeIdle();

    TilesFloorTileData _tileData;
    engine::Ref<ObjectRoomController> _objectRoomController;
    engine::MaterialRef _material; // this tile's own copy; null until the model is loaded
    int _indexMaterial = -1;       // the look that is shown; -1: none yet
    engine::RoutineHandle _looks;
    engine::Tween _flash, _rising, _movement;
};
