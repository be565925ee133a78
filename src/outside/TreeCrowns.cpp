/*
 * Fades what hides the player's avatar from the camera. The parts and their bounds are collected
 * once at the start; after that, each late update tests them against the line from the avatar's
 * middle to the camera and moves their opacity a step towards the wanted value.
 */
#include "outside/TreeCrowns.h"

#include "avatars/AvatarsManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>

using engine::Vec3;

ENGINE_COMPONENT(TreeCrowns);

static constexpr float Faded = 1 / 3.0f;
static constexpr float FadeSeconds = 0.2f;
static constexpr float HeightOfMiddle = 0.9f; // of a figure

// They stand still but for their leaves' swaying, and keep their shadows when they fade.
void TreeCrowns::OnStarted() {
    for (auto* part : object().parent()->GetComponentsBelow<engine::MeshRenderer>()) {
        const engine::SceneObject& whole = *part->object().parent();
        const bool isTemple = whole.name() == "Temple"; // all its parts fade together
        if (part->object().name() != "Crown" && !isTemple) continue;
        part->KeepShadow();
        _crowns.push_back({part, isTemple ? engine::BoundsBelow(whole) : part->WorldBounds()});
    }
}

// Whether a crown, as round as its box allows, is met on the way from a point.
static bool IsOnTheWay(const engine::Bounds& crown, const Vec3& from, const Vec3& direction) {
    const Vec3 half = crown.Size() * 0.5f;
    // Dividing by half the box's size turns the rounded crown into a sphere of radius 1 around the
    // origin, so one distance test fits crowns of any proportions.
    const Vec3 start = (from - crown.Center()) / half, way = direction / half;
    // The scaled direction is no longer of length 1, hence the division. The limit of 0 leaves out
    // crowns that lie behind the avatar as seen from the camera.
    const float nearest = std::max(-glm::dot(start, way) / glm::dot(way, way), 0.0f);
    return glm::length(start + way * nearest) < 1;
}

void TreeCrowns::OnLateUpdate() {
    const CurrentRoom* room = CurrentRoom::Instance();
    const auto* avatar = room ? room->avatarsManager()->myAvatarController() : nullptr;
    const engine::Camera* camera = room ? room->GetActiveCamera() : nullptr;
    if (!avatar || !camera) return;
    const Vec3 middle = avatar->object().position() + Vec3(0, HeightOfMiddle, 0);
    const Vec3 toCamera = glm::normalize(camera->object().position() - middle);
    // A whole fade from 1 to 1/3 takes 0.2 s: a frame of 0.05 s moves the opacity by 1/6, so four
    // frames do it.
    const float step = world().deltaTime() / FadeSeconds * (1 - Faded);
    for (Crown& crown : _crowns) {
        const float wanted = IsOnTheWay(crown.bounds, middle, toCamera) ? Faded : 1;
        if (crown.opacity == wanted || !crown.leaves) continue;
        // The last step lands exactly on the wanted value, so the comparison above can then skip
        // the crown.
        crown.opacity = std::clamp(wanted, crown.opacity - step, crown.opacity + step);
        const engine::MaterialRef leaves = crown.leaves->Own();
        leaves->SetColor("_BaseColor", leaves->GetColor("_BaseColor").WithAlpha(crown.opacity));
    }
}
