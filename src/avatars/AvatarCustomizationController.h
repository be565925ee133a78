#pragma once

#include "avatars/AvatarCustomizationSection.h"

// An avatar that can be dressed: a skeleton with a child object for each section of the body. Made
// by the AvatarSkeletonFactory, which also adds the body's animator and a collider for taps.
class AvatarCustomizationController : public engine::Component {
public:
    static constexpr std::string_view SKELETON_PREFAB = "Avatar_skeleton";

    void Initialice();

    // Without a skin, or if it cannot be worn, the avatar gets the default one.
    void ApplySkin(const std::optional<Skin>& skin);
    void RefreshSkin();

    // Puts a part on, and takes off the parts that do not go with it.
    void SwapSection(BodyPartsCatalogItem& part, std::vector<BodyPartMaterial> slots);
    void CleanSection(BODY_SECTION section);

    void SetColor(BODY_SECTION section, int index, int idColor);
    void SetStickerColor(BODY_SECTION section, int index, int idColor);
    void SetSticker(BODY_SECTION section, int index, const StickerCatalogItem& sticker);

    Skin GetSkin() const { return _bodySkinManager.GetSkin(); }
    bool IsSameSkin(const Skin& skin) const { return _bodySkinManager.IsSameSkin(skin); }
    int GetSexType() const { return _bodySkinManager.GetSexType(); }
    int GetAmountAvatarSections() const { return _bodySkinManager.GetAmountSections(); }
    BodySkinManager::Record GetBodySkinDataFromSkin(BODY_SECTION section) const;
    const std::vector<BodyPartMaterial>* GetMaterialsFromSkinSection(BODY_SECTION section) const;
    AvatarCustomizationSection* GetSectionByAvatarSection(BODY_SECTION section) const;

    engine::Animator* GetHeadAnimator() const;
    bool IsAvatarFullLoaded() const; // no part of the skin is still loading
    void PrintSkin() const;

private:
    enum class Rules { Check, Skip };
    void SwapSectionInternal(BodySkinManager::Record record, Rules rules);
    void EnforceRules(BODY_SECTION section);
    void PassColorOn(BODY_SECTION section, int index);
    BodyPartController* PartOf(BODY_SECTION section) const;

    std::vector<engine::Ref<AvatarCustomizationSection>> _sectionContainers;
    BodySkinManager _bodySkinManager{0};
};
