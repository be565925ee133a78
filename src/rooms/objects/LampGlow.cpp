/*
 * Keeps a tinted disc between a lamp's shining part and the camera. Show makes the lamp's glow
 * child when it is first lit, and later only switches it on or off. Wear measures the part and
 * gives the disc its size and a material of its own. OnLateUpdate uses those measures to place the
 * disc again whenever the camera or the lamp has moved.
 */
#include "rooms/objects/LampGlow.h"

#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderFields.h"

#include <glm/gtx/quaternion.hpp>

#include <algorithm>
#include <cmath>

ENGINE_COMPONENT(LampGlow);

using engine::MeshRenderer;
using engine::SceneObject;
using engine::Vec3;

static constexpr std::string_view Name = "glow";

void LampGlow::Show(SceneObject& lamp, const MeshRenderer& light, bool on) {
    SceneObject* glow = lamp.FindPath(Name);
    // A lamp that was never lit needs no child just to hide it.
    if (!glow && !on) return;
    if (!glow) {
        glow = &lamp.AddChild(std::string(Name));
        glow->AddComponent<LampGlow>();
    }
    glow->SetActive(on);
    if (on) glow->GetComponent<LampGlow>()->Wear(light);
}

// A white shade lets the light's own colour through, a coloured one gives it its own.
static Vec3 Through(const Vec3& shade, const Vec3& light) {
    const auto [low, high] = std::minmax({shade.x, shade.y, shade.z});
    // A black shade has no hue to give, and the divisions below would be by zero.
    if (high <= 0) return light;
    // For the shade (1, 0.5, 0.5) this is 0.5, and its square 0.25, so the result is one quarter
    // light and three quarters shade. The square lets even pale shades keep much of their hue.
    const float white = low / high;
    return glm::mix(shade / high, light, white * white);
}

void LampGlow::Wear(const MeshRenderer& light) {
    const auto source = world().System<engine::Assets>().Get<engine::Material>("Mat_LampGlow");
    if (!light.mesh() || !source) return;
    auto* renderer = GetComponent<MeshRenderer>();
    // The renderer and its quad are made once and kept. The material below is made anew each time,
    // because the shade may have been painted since.
    if (!renderer) {
        renderer = &object().AddComponent<MeshRenderer>();
        renderer->castsShadow = false;
        engine::MeshRef quad;
        ReadField("quad", quad);
        renderer->SetMesh(std::move(quad));
    }
    const engine::Bounds bounds = light.WorldBounds();
    const Vec3 size = bounds.max - bounds.min;
    _middle = glm::inverse(object().parent()->rotation()) *
              (bounds.Center() - object().parent()->position());
    // The index of the longest axis: 0 for x, 1 for y, 2 for z. On a tie the earlier axis wins.
    const int longest = size.x >= std::max(size.y, size.z) ? 0 : size.y >= size.z ? 1 : 2;
    const float length = size[longest];
    _along = glm::inverse(object().parent()->rotation()) *
             Vec3(longest == 0, longest == 1, longest == 2);
    // A part 0.2 long gets a radius of 0.44. Below a length of about 0.14 it stays at 0.3, above
    // about 0.45 at 1.
    _radius = std::clamp(2.2f * length, 0.3f, 1.0f);
    // As large a disc as any other, but drawn out along strings of lights.
    _stretch = std::sqrt(std::max(length, 1.0f));
    const auto material = source->Clone();
    if (light.material()) {
        const engine::Vec4 own = source->GetVector("_BaseColor");
        // Brighter than white, so that it lightens blue and green walls, too.
        const Vec3 color = 1.5f * Through(light.material()->GetVector("_BaseColor"), own);
        material->SetVector("_BaseColor", {color, own.w});
    }
    renderer->SetMaterial(material);
}

void LampGlow::OnLateUpdate() {
    const engine::Camera* camera = engine::Camera::Main(world());
    if (!camera) return;
    const SceneObject& lamp = *object().parent();
    const Vec3 middle = lamp.position() + lamp.rotation() * _middle;
    const Vec3 toEye = glm::normalize(camera->object().position() - middle);
    // Moves the disc towards the camera by its own radius, so that it stands in front of the part.
    const Vec3 place = middle + toEye * _radius;
    // Compares the rotation, too: a lamp that turns also turns this child away from the camera.
    const std::pair pose{place, lamp.rotation()};
    if (pose == std::exchange(_pose, pose)) return;
    const engine::Quat facing = glm::rotation(Vec3(0, 1, 0), toEye);
    // The long side as seen from the disc, whose y axis now points at the eye. Its angle in the
    // x-z plane is the turn that lays the disc's x axis along it.
    const Vec3 along = glm::inverse(facing) * (lamp.rotation() * _along);
    object().SetRotation(facing * glm::angleAxis(-std::atan2(along.z, along.x), Vec3(0, 1, 0)));
    object().SetPosition(place);
    // A part 4 long has radius 1 and stretch 2, which gives 4 by 1 in x and z instead of 2 by 2:
    // the same area, drawn out.
    object().SetLocalScale(2 * _radius * Vec3(_stretch, 1, 1 / _stretch));
}
