#pragma once

#include "avatars/AvatarCustomizationSection.h"

// An avatar that can be dressed: a skeleton with a place for each section of the body. Made by the
// AvatarSkeletonFactory; its object also has the animator of the body and the box that taps find.
class AvatarCustomizationController : public engine::Component {
public:
    static constexpr std::string_view SKELETON_PREFAB = "Avatar_skeleton";

    void Initialice();

    // No skin, or one that cannot be worn: the default one.
    void ApplySkin(const std::optional<Skin>& skin);
    void RefreshSkin();

    // Puts a part on, and off what does not go with it.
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
    bool IsAvatarFullLoaded() const; // everything that the skin has is to be seen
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
