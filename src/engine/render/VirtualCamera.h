#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

// A view that the camera may take: where it stands, where it looks, and through which lens. Of all
// that are active, the CameraBrain shows the one with the highest priority.
class VirtualCamera : public Component {
public:
    void Fields(FieldList& f) override;

    int priority = 10;
    float fieldOfView = 60;

    // It stands at `followOffset` from `follow` and looks at `lookAt`. If either is null, its own
    // object's position or rotation is used.
    Ref<SceneObject> follow, lookAt;
    Vec3 followOffset{0, 0, -10};

    struct View {
        Vec3 position{0};
        Quat rotation{1, 0, 0, 0};
        float fieldOfView = 60;
    };
    View CurrentView() const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace engine
