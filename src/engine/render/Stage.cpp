#include "engine/render/Stage.h"

#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/SceneRenderer.h"
#include "engine/render/Screen.h"

#include <algorithm>
#include <glm/gtc/matrix_access.hpp>

namespace engine {

Stage::Stage(World& world) : _world(world) {
    world.System<Screen>().DrawScene +=
        {this, static_cast<void (Stage::*)(RenderTarget&)>(&Stage::Draw)};
}

Stage::~Stage() = default;

SceneRenderer& Stage::renderer() {
    if (!_renderer) _renderer = std::make_unique<SceneRenderer>();
    return *_renderer;
}

// --- What a camera sees ---

static Vec3 Shine(const Color& color, float intensity) {
    return Vec3(color.r, color.g, color.b) * intensity;
}

// Soft daylight over the viewer's left shoulder, for scenes that bring no light of their own.
static DrawList::Lighting Daylight() {
    return {.key = {glm::normalize(Vec3(-0.42f, -1.0f, 0.16f)), {0.46f, 0.43f, 0.37f}},
            .fill = {glm::normalize(Vec3(-0.5f, -0.2f, 1.0f)), {0.10f, 0.11f, 0.14f}},
            .fromAbove = {0.60f, 0.60f, 0.66f},
            .fromBelow = {0.52f, 0.47f, 0.46f}};
}

static DrawList::Lighting LightingOf(const Stage& stage) {
    DrawList::Lighting lighting = Daylight();
    const auto shine = [](const DirectionalLight& light) {
        return DrawList::Light{light.object().forward(), Shine(light.color, light.intensity)};
    };
    if (!stage.lights.empty()) lighting.key = shine(*stage.lights[0]);
    if (!stage.lights.empty())
        lighting.fill = stage.lights.size() > 1 ? shine(*stage.lights[1]) : DrawList::Light{};
    if (!stage.skies.empty()) {
        const Sky& sky = *stage.skies.back();
        lighting.fromAbove = Shine(sky.fromAbove, 1);
        lighting.fromBelow = Shine(sky.fromBelow, 1);
        lighting.shadow = sky.shadow;
    }
    return lighting;
}

static DrawList::Background BackgroundOf(const Stage& stage, const Camera& camera) {
    static const Material daySky(*Shader::Find("sky"));
    DrawList::Background background{.clear = camera.clear != CameraClear::Nothing,
                                    .color = camera.background};
    if (camera.clear != CameraClear::Sky) return background;
    const bool own = !stage.skies.empty() && stage.skies.back()->material;
    background.sky = own ? stage.skies.back()->material.get() : &daySky;
    return background;
}

static bool IsBelow(const SceneObject* object, const SceneObject* above) {
    while (object && object != above)
        object = object->parent();
    return object != nullptr;
}

// What stands under one camera's subject is for that camera alone.
static bool IsFor(const Camera& camera, const MeshRenderer& renderer, const Stage& stage) {
    if (camera.subject) return IsBelow(&renderer.object(), camera.subject);
    return std::ranges::none_of(stage.cameras, [&](const Camera* other) {
        return other->subject && IsBelow(&renderer.object(), other->subject);
    });
}

DrawList Stage::Collect(const Camera& camera, float aspect) const {
    DrawList list{.view = {.view = camera.ViewMatrix(),
                           .projection = camera.ProjectionMatrix(aspect),
                           .eye = camera.object().position(),
                           .forward = camera.object().forward()},
                  .lighting = LightingOf(*this),
                  .background = BackgroundOf(*this, camera)};
    for (const MeshRenderer* renderer : renderers) {
        if (IsFor(camera, *renderer, *this)) renderer->Collect(list);
    }
    for (DrawList::Item& item : list.items) {
        const Vec3 center = Vec3(item.place * Vec4(item.mesh->bounds().Center(), 1));
        item.distance = glm::dot(center - list.view.eye, list.view.forward);
    }
    return list;
}

// --- Drawing ---

void Stage::Draw(const Camera& camera, RenderTarget& target) {
    const float aspect = float(target.width()) / float(target.height());
    renderer().Draw(Collect(camera, aspect), target);
}

void Stage::Draw(RenderTarget& target) {
    std::vector<Camera*> order = cameras;
    std::ranges::stable_sort(order, {}, &Camera::drawOrder);
    for (Camera* camera : order) {
        if (!camera->_picture) continue;
        if (!camera->_target) camera->_target = std::make_unique<RenderTarget>(camera->_picture);
        Draw(*camera, *camera->_target);
    }
    if (std::ranges::all_of(order, [](const Camera* each) { return each->_picture != nullptr; }))
        target.Clear(0, 0, 0, 1);
    for (const Camera* camera : order) {
        if (!camera->_picture) Draw(*camera, target);
    }
    renderer().EndFrame();
}

} // namespace engine
