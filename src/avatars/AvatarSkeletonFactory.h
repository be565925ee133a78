#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "avatars/AvatarCustomizationController.h"

namespace engine {
class BoxCollider;
}

// Makes all avatars.
//
//     auto& avatar = AvatarSkeletonFactory::Instance().GetSkeleton();
//     avatar.ApplySkin(user.skin);
//     avatar.GetComponent<engine::Animator>()->SetTrigger("Wave");
class AvatarSkeletonFactory : public Qelm_Singleton<AvatarSkeletonFactory> {
public:
    // A new avatar at the root of the scene, without any body parts or clothes.
    AvatarCustomizationController& GetSkeleton();

    // Loads a skin's models in the background, so that its avatar appears at once.
    void PreloadSkin(const std::optional<Skin>& skin);

    // How far back the body of a seated avatar is, in the skeleton's space.
    static constexpr float SeatDepth = 0.245f;

    // Fits the collider for taps to a figure that stands or sits. Legs that hang from a seat are
    // left out: a tap beside them is meant for the next seat.
    static void FitBox(engine::BoxCollider& box, bool isSeated);
};
