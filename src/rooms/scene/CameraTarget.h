#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"

// The point that the room's camera looks at. It eases towards where the camera system stands, so
// that every movement of the view is soft.
class CameraTarget : public engine::Component {
public:
    static constexpr float RANGE_STOP = 1;

    void Fields(engine::FieldList& f) override { f("targetPosition", targetPosition); }

    // Which part of the way that is left it takes in a frame, at that rate.
    static constexpr float FramesPerSecond = 30;
    float speed = 0.05f;

    bool IsMoving() const; // it is still farther away than RANGE_STOP
    void StopMoving();     // where it is; the camera system comes here too
    void SetDirectPosition();

protected:
    void OnUpdate() override;

private:
    engine::Ref<engine::SceneObject> targetPosition;
};
