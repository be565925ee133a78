#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ease.h"
#include "engine/render/VirtualCamera.h"

#include <string>
#include <vector>

namespace engine {

class Camera;

// Beside a Camera: shows the virtual camera with the highest priority, and glides to the next one
// when another takes its place.
class CameraBrain : public Component {
public:
    void Fields(FieldList& f) override;

    // The way from one view to another; the names are those of their objects.
    struct Blend {
        std::string from, to;
        float seconds = 0;
        Ease ease = Ease::InOutSine;
    };
    std::vector<Blend> customBlends;
    float blendSeconds = 2; // of all other ways

    Camera* outputCamera() const;
    VirtualCamera* activeVirtualCamera() const { return _active.get(); }

protected:
    void OnLateUpdate() override;

private:
    void ChangeTo(VirtualCamera& camera);

    Ref<VirtualCamera> _active;
    VirtualCamera::View _shown, _from;
    Blend _blend;
    float _blended = 0; // seconds
};

} // namespace engine
