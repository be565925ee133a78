#include "outside/SeeThrough.h"

#include "avatars/AvatarsManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>

using engine::Vec3;

ENGINE_COMPONENT(SeeThrough);

static constexpr float Faded = 1 / 3.0f;
static constexpr float FadeSeconds = 0.2f;
static constexpr float HeightOfMiddle = 0.9f; // above an avatar's feet

// Keeps the shadows of these parts as they are now, because the parts only sway or fade.
void SeeThrough::OnStarted() {
    for (auto* part : object().parent()->GetComponentsBelow<engine::MeshRenderer>()) {
        // All parts of a tree's crown fade together, blossoms included, and so does the whole
        // temple.
        const engine::SceneObject& own = part->object();
        const engine::SceneObject& whole = own.name() == "Crown" ? own : *own.parent();
        if (whole.name() != "Crown" && whole.name() != "Temple") continue;
        part->KeepShadow();
        part->isSolid = true;
        _covers.push_back({part, engine::BoundsBelow(whole)});
    }
}

// Whether a ray hits the ellipsoid that fills the cover's box.
static bool IsOnTheWay(const engine::Bounds& cover, const Vec3& from, const Vec3& direction) {
    const Vec3 half = cover.Size() * 0.5f;
    const Vec3 start = (from - cover.Center()) / half, way = direction / half;
    const float nearest = std::max(-glm::dot(start, way) / glm::dot(way, way), 0.0f);
    return glm::length(start + way * nearest) < 1;
}

void SeeThrough::OnLateUpdate() {
    const CurrentRoom* room = CurrentRoom::Instance();
    const auto* avatar = room ? room->avatarsManager()->myAvatarController() : nullptr;
    const engine::Camera* camera = room ? room->GetActiveCamera() : nullptr;
    if (!avatar || !camera) return;
    const Vec3 middle = avatar->object().position() + Vec3(0, HeightOfMiddle, 0);
    const Vec3 toCamera = glm::normalize(camera->object().position() - middle);
    const float step = world().deltaTime() / FadeSeconds * (1 - Faded);
    for (Cover& cover : _covers) {
        const float wanted = IsOnTheWay(cover.bounds, middle, toCamera) ? Faded : 1;
        if (cover.opacity == wanted || !cover.part) continue;
        cover.opacity = std::clamp(wanted, cover.opacity - step, cover.opacity + step);
        const engine::MaterialRef material = cover.part->Own();
        material->SetColor("_BaseColor", material->GetColor("_BaseColor").WithAlpha(cover.opacity));
    }
}
