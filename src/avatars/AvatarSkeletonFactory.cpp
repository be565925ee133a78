/*
 * Builds undressed avatars and starts loading the models of a skin ahead of time. GetSkeleton
 * takes what it needs from the assets without a callback and returns a finished object, while
 * PreloadSkin only starts loads and does not wait for them.
 */
#include "avatars/AvatarSkeletonFactory.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/physics/Collider.h"
#include "engine/render/Model.h"

using engine::Animator;
using engine::AnimatorController;
using engine::Assets;
using engine::Model;
using engine::SceneObject;

ENGINE_COMPONENT(AvatarSkeletonFactory);

AvatarCustomizationController& AvatarSkeletonFactory::GetSkeleton() {
    auto& assets = world().System<Assets>();
    const auto skeleton = assets.Get<Model>(AvatarCustomizationController::SKELETON_PREFAB);
    // Without the skeleton model an empty object takes its place, so callers still get a
    // controller.
    SceneObject& avatar = skeleton ? skeleton->Instantiate(world()) : world().AddObject("Avatar");

    auto& controller = avatar.AddComponent<AvatarCustomizationController>();
    controller.Initialice();
    const auto animate = [&](SceneObject& object, const char* key) {
        object.AddComponent<Animator>().SetController(assets.Get<AnimatorController>(key));
    };
    animate(avatar, "Avatar_body_Controller");
    if (const auto* head = controller.GetSectionByAvatarSection(BODY_SECTION::HEAD)) {
        animate(head->object(), "Avatar_head_Controller");
    }
    auto& box = avatar.AddComponent<engine::BoxCollider>();
    FitBox(box, false);
    box.isTrigger = true;
    return controller;
}

// Read as centre and size, the standing box spans heights 0 to 0.95 and the seated one 0.2 to
// 0.95.
void AvatarSkeletonFactory::FitBox(engine::BoxCollider& box, bool isSeated) {
    if (isSeated) {
        box.SetBox({0, 0.575f, -SeatDepth}, {0.3f, 0.75f, 0.2f});
    } else {
        box.SetBox({0, 0.475f, 0}, {0.4f, 0.95f, 0.3f});
    }
}

void AvatarSkeletonFactory::PreloadSkin(const std::optional<Skin>& skin) {
    if (!skin) return;
    // The first record's sex decides the model names of all parts; 0 is used if that record is
    // missing.
    const int sex =
        !skin->empty() && skin->front() ? skin->front()->bodyPartCatalogItem->sexType : 0;
    for (const auto& dressed : *skin) {
        if (!dressed) continue;
        world().System<Assets>().Load<Model>(dressed->bodyPartCatalogItem->GetNamePrefab(sex), {});
    }
}
