/*
 * Turns the components enlisted in a world into pictures. For a camera, Collect gathers a draw
 * list with light, background, outline and ground shades, See adds the shadows, and the renderer
 * draws it. The Screen drives this by two events. OnListing draws the cameras that have a picture
 * of their own at once and keeps the lists of the others in `_seen`; OnDraw then draws those lists
 * to a rough target and smooths it onto the one it is given. So OnDraw shows the state of the last
 * OnListing, while Draw and Snapshot collect anew.
 */
#include "engine/render/Stage.h"

#include "engine/core/IsPartOf.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Changes.h"
#include "engine/render/GroundShade.h"
#include "engine/render/Light.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Outline.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/SceneRenderer.h"
#include "engine/render/Screen.h"
#include "engine/render/SkinnedMeshRenderer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/gtc/matrix_access.hpp>
#include <map>
#include <ranges>
#include <span>

namespace engine {

// How many calls of OnListing the snapshot target outlives its last use.
static constexpr int kSnapshotFrames = 60;

Stage::Stage(World& world) : _world(world) {
    world.System<Screen>().Listing += {this, &Stage::OnListing};
    world.System<Screen>().DrawScene += {this, &Stage::OnDraw};
}

// Defined here because the unique_ptr members need the complete types of the renderer and the
// targets to delete them.
Stage::~Stage() = default;

SceneRenderer& Stage::renderer() {
    // Made at first use, so that Collect, which never asks for it, works without a renderer.
    if (!_renderer) _renderer = std::make_unique<SceneRenderer>();
    return *_renderer;
}

// --- What a camera sees ---

static Vec3 Shine(const Color& color, float intensity) {
    return Vec3(color.r, color.g, color.b) * intensity;
}

// Soft daylight, for scenes that bring no light of their own.
static SceneDrawList::Lighting Daylight() {
    // Directions are those in which the light travels: a negative y shines downwards. They match
    // the `forward` of a light's object.
    return {.key = {glm::normalize(Vec3(-0.55f, -1.0f, 0.3f)), {0.48f, 0.45f, 0.39f}},
            .fill = {glm::normalize(Vec3(-0.8f, -0.2f, 0.8f)), {0.13f, 0.13f, 0.14f}},
            .fromAbove = {0.68f, 0.67f, 0.69f},
            .fromBelow = {0.64f, 0.59f, 0.57f}};
}

// The same light, but always from over the viewer's shoulder, so that both visible sides of a thing
// are lit wherever the camera stands.
static SceneDrawList::Lighting StudioLight(const Camera& camera) {
    SceneDrawList::Lighting lighting = Daylight();
    const Vec3 forward = camera.object().forward();
    // The turn about the vertical axis that takes +z to where the camera looks. Forward (1, 0, 0)
    // gives atan2(1, 0), a quarter turn. The camera's tilt is left out, so the light still comes
    // from above when it looks down.
    const Quat turn = glm::angleAxis(std::atan2(forward.x, forward.z), Vec3(0, 1, 0));
    lighting.key.direction = turn * glm::normalize(Vec3(-0.35f, -0.85f, 0.6f));
    lighting.fill.direction = turn * glm::normalize(Vec3(0.5f, -0.2f, 0.85f));
    return lighting;
}

static SceneDrawList::Lighting LightingOf(const Stage& stage, const Camera& camera) {
    // A camera with a subject ignores the scene's lights and skies.
    if (camera.subject) return StudioLight(camera);
    SceneDrawList::Lighting lighting = Daylight();
    const auto shine = [](const DirectionalLight& light) {
        return SceneDrawList::Light{light.object().forward(), Shine(light.color, light.intensity)};
    };
    if (!stage.lights.empty()) {
        lighting.key = shine(*stage.lights[0]);
        // With a single light the fill becomes a default Light, not the one of Daylight, which
        // would otherwise mix with the scene's own key light.
        lighting.fill = stage.lights.size() > 1 ? shine(*stage.lights[1]) : SceneDrawList::Light{};
    }
    // Without a sky the light from above and below stays that of Daylight, even if the scene has
    // lights.
    if (!stage.skies.empty()) {
        const Sky& sky = *stage.skies.back();
        lighting.fromAbove = Shine(sky.fromAbove, 1);
        lighting.fromBelow = Shine(sky.fromBelow, 1);
        lighting.shadow = sky.shadow;
        lighting.farShadow = sky.farShadow;
    }
    return lighting;
}

static SceneDrawList::Background BackgroundOf(const Stage& stage, const Camera& camera) {
    // Made at the first call and shared by all stages, so the "sky" shader has to be there by
    // then.
    static const Material daySky(*Shader::Find("sky"));
    SceneDrawList::Background background{.clear = camera.clear != CameraClear::Nothing,
                                         .color = camera.background};
    if (camera.clear != CameraClear::Sky) return background;
    const bool own = !stage.skies.empty() && stage.skies.back()->material;
    // A plain pointer: a sky's own material has to live until the list has been drawn.
    background.sky = own ? stage.skies.back()->material.get() : &daySky;
    return background;
}

// What is below a camera's subject is seen by that camera alone.
static bool IsFor(const Camera& camera, const SceneObject& object, const Stage& stage) {
    // With a subject, a camera sees nothing but that subject; without one, it sees all except the
    // subjects of other cameras.
    if (camera.subject) return IsPartOf(&object, *camera.subject);
    return std::ranges::none_of(stage.cameras, [&](const Camera* other) {
        return other->subject && IsPartOf(&object, *other->subject);
    });
}

// The planes around all that a camera sees. A point is inside if it is on their positive sides.
using View = std::array<Vec4, 6>;

// `part`: of the picture, which reaches from -1 to 1.
static View ViewOf(const SceneDrawList::View& view, const Rect& part = {Vec2(-1), Vec2(1)}) {
    const Mat4 m = view.projection * view.view;
    // Multiplying a point by a row gives one of its clip coordinates, and x / w >= min.x is the
    // same as x - w * min.x >= 0. For the whole picture that is x + w >= 0. The planes aren't
    // normalized, as only the sign counts. The last two, near and far, don't depend on `part`.
    const Vec4 x = glm::row(m, 0), y = glm::row(m, 1), z = glm::row(m, 2), w = glm::row(m, 3);
    const auto& [min, max] = part;
    return {x - w * min.x, w * max.x - x, y - w * min.y, w * max.y - y, w + z, w - z};
}

// False only if nothing within the bounds can be seen.
static bool IsInView(const View& view, const Bounds& bounds) {
    const Vec3 center = bounds.Center(), half = bounds.Size() * 0.5f;
    return std::ranges::none_of(view, [&](const Vec4& plane) {
        const Vec3 inwards(plane);
        // Tests the corner that lies farthest inwards; if even that one is outside, the whole box
        // is. For the plane x + 5 >= 0, a box with center -6 and half size 2 gives -6 + 2 + 5 = 1
        // and stays, while half size 0.5 gives -0.5 and goes. A box outside near an edge of the
        // view may still pass.
        return glm::dot(inwards, center) + glm::dot(glm::abs(inwards), half) + plane.w < 0;
    });
}

namespace {

// The soft shades on the ground: one for each skeleton, however many meshes it moves.
class Figures {
public:
    void Add(const MeshRenderer& renderer, const Bounds& bounds) {
        const auto* skinned = dynamic_cast<const SkinnedMeshRenderer*>(&renderer);
        const SceneObject* root = skinned ? skinned->rootBone() : nullptr;
        if (!root || !renderer.castsShadow) return;
        // emplace leaves an existing entry as it is, so the first mesh sets the box and the later
        // ones widen it.
        Bounds& all = _bounds.emplace(root, bounds).first->second;
        all = {glm::min(all.min, bounds.min), glm::max(all.max, bounds.max)};
    }

    std::vector<SceneDrawList::Shade> Shades() const {
        std::vector<SceneDrawList::Shade> shades;
        for (const auto& [root, bounds] : _bounds) {
            // Uses the root bone's parent, which stays on the ground while the bone jumps.
            const SceneObject& figure = root->parent() ? *root->parent() : *root;
            // The shade lies below the middle of the meshes, not of the root bone, but at the
            // height of the figure.
            const Vec3 center = bounds.Center(), size = bounds.Size();
            // A figure 1 wide and 0.5 deep gets a radius of 1.5 * 0.28 = 0.42.
            shades.push_back(
                {{center.x, figure.position().y, center.z}, (size.x + size.z) * 0.28f});
        }
        return shades;
    }

private:
    std::map<const SceneObject*, Bounds> _bounds;
};

} // namespace

// Only one outline is drawn: the newest whose object is in view.
static const Outline* NewestInView(std::span<Outline* const> outlines, const View& view) {
    const auto isInView = [&](const MeshRenderer* renderer) {
        return IsInView(view, renderer->WorldBounds());
    };
    for (const Outline* outline : outlines | std::views::reverse) {
        // Outlines stay in the list while they are off, so they have to be passed over here.
        if (!outline->enabled()) continue;
        const auto renderers = outline->object().GetComponentsBelow<MeshRenderer>();
        if (std::ranges::any_of(renderers, isInView)) return outline;
    }
    return nullptr;
}

SceneDrawList Stage::Collect(const Camera& camera, float aspect) const {
    SceneDrawList list{.view = {.view = camera.ViewMatrix(),
                                .projection = camera.ProjectionMatrix(aspect),
                                .eye = camera.object().position(),
                                .forward = camera.object().forward()},
                       .lighting = LightingOf(*this, camera),
                       .background = BackgroundOf(*this, camera)};
    const View view = ViewOf(list.view);
    const Outline* outline = NewestInView(outlines, view);
    if (outline) list.outline = {outline->color, outline->width, outline->hangs};
    Figures figures;
    list.items.reserve(renderers.size() * 2);
    for (const MeshRenderer* renderer : renderers) {
        if (!IsFor(camera, renderer->object(), *this)) continue;
        // An index rather than a pointer, since adding items may move them. All items from here on
        // belong to this renderer.
        const std::size_t first = list.items.size();
        renderer->Collect(list);
        const Bounds bounds = renderer->WorldBounds();
        // What is out of view is only marked, not left out: See passes the whole list on for the
        // shadows, and a thing beside the picture can cast its shadow into it.
        const bool inView = IsInView(view, bounds);
        const bool outlined = outline && IsPartOf(&renderer->object(), outline->object());
        // Depth along the view direction, not the straight distance: seen from the origin along
        // +z, a center at (3, 0, 4) has 4, not 5. It is negative behind the camera.
        const float distance = glm::dot(bounds.Center() - list.view.eye, list.view.forward);
        for (auto& item : std::span(list.items).subspan(first)) {
            item.inView = inView;
            item.bounds = bounds;
            item.distance = distance;
            item.outlined = outlined;
        }
        // Only meshes in view widen a figure's box, and a figure with none in view gets no shade.
        if (inView) figures.Add(*renderer, bounds);
    }
    // This replaces the list's shades, so it has to come before the loop that adds to them.
    list.shades = figures.Shades();
    for (const GroundShade* shade : shades) {
        const SceneObject& object = shade->object();
        const Vec3 place = object.position();
        // The length of the matrix's first column is the scale along x: radius 2 at scale 3 gives
        // 6. Other axes don't count.
        const float radius = shade->radius * glm::length(Vec3(object.worldMatrix()[0]));
        if (IsInView(view, {place - radius, place + radius}) && IsFor(camera, object, *this))
            list.shades.push_back({place, radius});
    }
    for (const ParticleSystem* system : particles) {
        if (IsFor(camera, system->object(), *this))
            system->Collect(list, [&](const Bounds& bounds) { return IsInView(view, bounds); });
    }
    return list;
}

// --- Drawing ---

SceneDrawList Stage::See(const Camera& camera, int width, int height) {
    SceneDrawList list = Collect(camera, float(width) / float(height));
    // Comes after Collect, because the shadows need the finished list.
    renderer().AddShadows(list, width);
    return list;
}

void Stage::Draw(const Camera& camera, RenderTarget& target) {
    renderer().Draw(See(camera, target.width(), target.height()), target);
}

// Keeps its target for a while: often many snapshots of one size follow each other.
Image Stage::Snapshot(const Camera& camera, int width, int height) {
    if (!_snapshot || _snapshot->width() != width || _snapshot->height() != height)
        _snapshot = std::make_unique<RenderTarget>(width, height, RenderTarget::Smooth);
    _snapshotFrames = 0;
    // The target may still hold the former snapshot, which would show through where a camera
    // doesn't clear.
    _snapshot->Clear(0, 0, 0, 0);
    Draw(camera, *_snapshot);
    return _snapshot->Read();
}

// Cameras with a picture of their own draw first, so that what shows the picture is drawn anew.
void Stage::OnListing(Changes& changes) {
    renderer().EndFrame(); // ends the previous frame
    // The target goes at the 61st call after the last snapshot.
    if (++_snapshotFrames > kSnapshotFrames) _snapshot = nullptr;
    std::vector<Camera*> order = cameras;
    // Sorts a copy, so `cameras` keeps its order. Cameras of equal drawOrder stay in the order in
    // which they enlisted; later ones draw over earlier ones.
    std::ranges::stable_sort(order, {}, &Camera::drawOrder);
    for (Camera* camera : order) {
        if (!camera->_picture) continue;
        if (!camera->_target)
            camera->_target =
                std::make_unique<RenderTarget>(camera->_picture, RenderTarget::Smooth);
        Draw(*camera, *camera->_target);
        camera->_target->Resolve();
    }
    // Only now are the lists for the screen made, after all pictures they may show have been
    // drawn.
    const Vec2 size = _world.System<Screen>().size();
    _seen.clear();
    for (const Camera* camera : order) {
        if (camera->_picture) continue;
        _seen.push_back(See(*camera, int(size.x), int(size.y)));
        changes.Add(_seen.back());
    }
}

// Marks what reaches into the part that will be drawn: usually little of the picture has changed.
static void FindPart(SceneDrawList& list, const RenderTarget& target) {
    // Turns pixels, counted downwards from the top, into the picture's -1 to 1, counted upwards.
    // In a target of 800 x 600, the part from (200, 150) to (400, 300) gives x from -0.5 to 0 and
    // y from 0 to 0.5.
    const Vec2 scale = Vec2(2, -2) / Vec2(target.width(), target.height());
    const Vec2 from = target.part().min * scale, to = target.part().max * scale;
    const View view = ViewOf(list.view, {{from.x - 1, to.y + 1}, {to.x - 1, from.y + 1}});
    // Outlined things are always marked, as an outline can reach beyond the bounds of its thing.
    for (SceneDrawList::Item& item : list.items)
        item.inPart = item.outlined || IsInView(view, item.bounds);
}

void Stage::OnDraw(RenderTarget& target) {
    // No camera draws to the screen: it turns black, and the rough target's memory is given back.
    if (_seen.empty()) {
        _rough = nullptr; // as large as the screen, twice
        return target.Clear(0, 0, 0, 1);
    }
    if (!_rough || _rough->width() != target.width() || _rough->height() != target.height())
        _rough = std::make_unique<RenderTarget>(target.width(), target.height());
    _rough->DrawOnly(target.part());
    for (SceneDrawList& list : _seen) {
        FindPart(list, target);
        renderer().Draw(list, *_rough);
    }
    // Smoothed once, after all cameras, so that the edges where one camera's picture covers
    // another's are included.
    renderer().Smooth(*_rough, target);
}

} // namespace engine
