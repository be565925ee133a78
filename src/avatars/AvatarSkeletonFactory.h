#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "avatars/AvatarCustomizationController.h"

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
};
