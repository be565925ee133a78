#include "rooms/objects/LampGlow.h"

#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderFields.h"

#include <glm/gtx/quaternion.hpp>

#include <algorithm>

ENGINE_COMPONENT(LampGlow);

using engine::MeshRenderer;
using engine::SceneObject;
using engine::Vec3;

static constexpr std::string_view Name = "glow";

void LampGlow::Show(SceneObject& lamp, const MeshRenderer& light, bool on) {
    SceneObject* glow = lamp.FindPath(Name);
    if (!glow && !on) return;
    if (!glow) {
        glow = &lamp.AddChild(std::string(Name));
        glow->AddComponent<LampGlow>();
    }
    glow->SetActive(on);
    if (on) glow->GetComponent<LampGlow>()->Wear(light);
}

void LampGlow::Wear(const MeshRenderer& light) {
    const auto source = world().System<engine::Assets>().Get<engine::Material>("Mat_LampGlow");
    if (!light.mesh() || !source) return;
    auto* renderer = GetComponent<MeshRenderer>();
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
    _radius = std::clamp(2.2f * std::max({size.x, size.y, size.z}), 0.3f, 1.0f);
    const auto material = source->Clone();
    engine::Color color = material->GetColor("_BaseColor");
    if (light.material()) {
        const engine::Color paint = light.material()->GetColor("_BaseColor");
        const auto tinted = [](float light, float paint) { return light * (0.5f + 0.5f * paint); };
        color = {tinted(color.r, paint.r), tinted(color.g, paint.g), tinted(color.b, paint.b),
                 color.a};
    }
    material->SetColor("_BaseColor", color);
    renderer->SetMaterial(material);
}

void LampGlow::OnLateUpdate() {
    const engine::Camera* camera = engine::Camera::Main(world());
    if (!camera) return;
    const Vec3 toEye = -camera->object().forward();
    const SceneObject& lamp = *object().parent();
    const Vec3 place = lamp.position() + lamp.rotation() * _middle + toEye * _radius;
    // Compares the rotation, too: a lamp that turns also turns this child away from the camera.
    const std::pair pose{place, lamp.rotation()};
    if (pose == std::exchange(_pose, pose)) return;
    object().SetRotation(glm::rotation(Vec3(0, 1, 0), toEye));
    object().SetPosition(place);
    object().SetLocalScale(Vec3(2 * _radius));
}
