/*
 * Keeps enabled cameras in the Stage's list and works out their view on request, starting from the
 * own object and letting `follow` replace the position and `lookAt` the rotation.
 */
#include "engine/render/VirtualCamera.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/render/Stage.h"

#include <glm/gtc/quaternion.hpp>

#include <cmath>

namespace engine {

ENGINE_COMPONENT(VirtualCamera);

void VirtualCamera::Fields(FieldList& f) {
    f("priority", priority)("fieldOfView", fieldOfView)("followOffset", followOffset);
    f.Optional("follow", follow).Optional("lookAt", lookAt);
}

void VirtualCamera::OnEnabled() {
    world().System<Stage>().virtualCameras.push_back(this);
}
void VirtualCamera::OnDisabled() {
    std::erase(world().System<Stage>().virtualCameras, this);
}

VirtualCamera::View VirtualCamera::CurrentView() const {
    View view{object().position(), object().rotation(), fieldOfView};
    if (follow) view.position = follow->position() + followOffset;
    if (!lookAt) return view;
    const Vec3 way = lookAt->position() - view.position;
    // Looking straight up or down, the Y axis would be parallel to the direction and define no
    // roll, so Z serves as up.
    const bool upright = std::hypot(way.x, way.z) < 1e-4f;
    if (glm::length(way) > 1e-4f) {
        view.rotation =
            glm::quatLookAtLH(glm::normalize(way), upright ? Vec3(0, 0, 1) : Vec3(0, 1, 0));
    }
    return view;
}

} // namespace engine
