#pragma once

#include "engine/core/SceneObject.h"

class AbstractOutsideController;
struct RoomData;
struct RoomInformation;

// The park or the forest around the player: one model, with its ground to tap and to walk on, and
// the area's own logic. Other rooms have none.
class OutsideManager {
public:
    OutsideManager(engine::SceneObject& objectsContainer, const RoomData& roomData,
                   const RoomInformation& roomInformation);
    ~OutsideManager();
    OutsideManager(const OutsideManager&) = delete;
    OutsideManager& operator=(const OutsideManager&) = delete;

    engine::SceneObject* area() const { return _area; } // null: none
    AbstractOutsideController* GetOutsideController() const { return _abstractOutsideController; }

private:
    engine::Ref<engine::SceneObject> _area;
    engine::Ref<AbstractOutsideController> _abstractOutsideController;
};
