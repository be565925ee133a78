#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "avatars/AvatarCustomizationController.h"

namespace engine {
class BoxCollider;
}

// Where every avatar comes from.
//
//     auto& avatar = AvatarSkeletonFactory::Instance().GetSkeleton();
//     avatar.ApplySkin(user.skin);
//     avatar.GetComponent<engine::Animator>()->SetTrigger("Wave");
class AvatarSkeletonFactory : public Qelm_Singleton<AvatarSkeletonFactory> {
public:
    // A new avatar at the top of the scene, with nothing on.
    AvatarCustomizationController& GetSkeleton();

    // Has the models of a skin read in the background, so that its avatar appears at once.
    void PreloadSkin(const std::optional<Skin>& skin);

    // Who sits down moves so far back, in the skeleton's space.
    static constexpr float SeatDepth = 0.245f;

    // The box that takes taps, around a figure that stands or sits. Legs that hang from a seat are
    // not in it: beside them somebody else wants to sit down.
    static void FitBox(engine::BoxCollider& box, bool isSeated);
};
