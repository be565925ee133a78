#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"

// The point that the room's camera looks at. It eases towards the camera system's position, so
// that every movement of the view is soft.
class CameraTarget : public engine::Component {
public:
    static constexpr float RANGE_STOP = 1;

    void Fields(engine::FieldList& f) override { f("targetPosition", targetPosition); }

    // `speed`: the fraction of the remaining distance covered in each frame, at this frame rate.
    static constexpr float FramesPerSecond = 30;
    float speed = 0.05f;

    bool IsMoving() const; // it is still farther away than RANGE_STOP
    void StopMoving();     // stops here, and moves the camera system here, too
    void SetDirectPosition();

protected:
    void OnUpdate() override;

private:
    engine::Ref<engine::SceneObject> targetPosition;
};
