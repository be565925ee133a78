#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ease.h"
#include "engine/render/VirtualCamera.h"

#include <string>
#include <vector>

namespace engine {

class Camera;

// Gives the Camera on the same object the view of the virtual camera with the highest priority.
// When another virtual camera gets the highest priority, the view glides there.
class CameraBrain : public Component {
public:
    void Fields(FieldList& f) override;

    // How the view glides between two virtual cameras, given by the names of their objects.
    struct Blend {
        std::string from, to;
        float seconds = 0;
        Ease ease = Ease::InOutSine;
    };
    std::vector<Blend> customBlends;
    float blendSeconds = 2; // used if no custom blend matches

    Camera* outputCamera() const;
    VirtualCamera* activeVirtualCamera() const { return _active.get(); }

protected:
    void OnLateUpdate() override;

private:
    void ChangeTo(VirtualCamera& camera);

    Ref<VirtualCamera> _active;
    VirtualCamera::View _shown, _from;
    Blend _blend;
    float _blended = 0; // seconds of the blend that have passed
};

} // namespace engine
