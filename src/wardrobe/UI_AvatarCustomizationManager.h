#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/avatars/BodySkinData.h"
#include "data/avatars/RandomSkin.h"
#include "engine/core/Callback.h"
#include "wardrobe/AvatarCustomizationPanelState.h"

class AvatarCustomizationController;
class AvatarPreview;
class DragPreviewObject;
class Qelm_TabManager;
class UI_AbstractCustomizationScroll;
class UI_AvatarCustomizationBtnConfirm;
class UI_AvatarCustomizationChangeSkin;
class UI_CatalogClothesColorsManager;
class UI_CatalogClothesManager;
class UI_CatalogClothesStickersManager;
class UI_HolderButtonsCustomizeClothes;
enum class ChangeSkinResult;
struct SkinSlot;

namespace engine {
class Button;
class ParticleSystem;
class RectTransform;
} // namespace engine

// The wardrobe: the player's figure, which turns under the finger, and beside it all that it can
// wear. Whatever is tapped is put on at once; it costs nothing before the player confirms the whole
// look. Set its state before you open it.
class UI_AvatarCustomizationManager : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    static AvatarCustomizationPanelState GetAvatarCustomizationPanelState();
    static void SetAvatarCustomizationPanelState(AvatarCustomizationPanelState state);

    // Raised when a new player has made his figure.
    inline static engine::Event<AvatarCustomizationPanelState> OnNeedToExitAvatarCustomization;

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::AVATAR_CUSTOMIZATION; }

    void Open() override; // the figure wears what the player wears
    void Close() override;
    bool OnAndroidBackButtonPressed() override;

    Skin GetSkin() const;

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    void RefreshOnPanelState();
    void RefreshPricesOnButton();
    void SlideIn();

    // --- Lists ---
    void OpenList(UI_AbstractCustomizationScroll& list);
    void ShowClothes();
    void CloseAll();
    void OnTabSelected(int index);
    void OnClickTab(int index);
    void LookCloser(int tab);
    void OnClickSlot(const SkinSlot& slot);
    void OnSectionSelected(BODY_SECTION section);
    void OnChangeSkinPart();
    void SwapWardrobeState();
    void SetWardrobeState(bool enable);

    // --- Whole looks ---
    void Dress(const std::optional<Skin>& skin);
    void RandomizeSkin(const std::optional<Skin>& currentSkin, RandomSkinColor skinColor);
    void OnRandomizeBtn();
    void OnRandomizeBtnOnlyClothes();
    void OnResetSkinBtn();
    engine::Routine ShowFirstLooks();

    // --- For good ---
    void OnClickButtonComplete();
    void OnChangeSkin(ChangeSkinResult result);
    engine::Routine Celebrate();
    void PlayConfetti();

    std::vector<UI_AbstractCustomizationScroll*> Lists() const;

    engine::Ref<AvatarPreview> _avatarPreview;
    // The figure, which exists only while the wardrobe is open, and its picture.
    engine::Ref<AvatarCustomizationController> _avatarCustomizationController;
    engine::Ref<engine::SceneObject> _figure;
    engine::Ref<DragPreviewObject> _dragPreviewObject;
    engine::Ref<engine::RectTransform> _sheet;
    engine::Ref<Qelm_TabManager> _tabManager;
    engine::Ref<UI_CatalogClothesManager> _catalogClothesManager;
    engine::Ref<UI_CatalogClothesColorsManager> _catalogColorsManager;
    engine::Ref<UI_CatalogClothesStickersManager> _catalogStickerManager;
    engine::Ref<UI_AbstractCustomizationScroll> _currentCatalog;
    engine::Ref<UI_HolderButtonsCustomizeClothes> _holderButtonsCustomizeClothes;
    engine::Ref<UI_AvatarCustomizationChangeSkin> avatarCustomizationChangeSkin;

    engine::Ref<engine::Button> _btnWardrobe, _btnClose, _btnConfirm;
    engine::Ref<engine::Button> _btnRandomize, _btnRandomizeClothes, _btnReset;
    engine::Ref<engine::SceneObject> _imgWardrobeClose, _imgWardrobeOpen;
    engine::Ref<engine::SceneObject> _titlePanel, _blockerUI;
    engine::Ref<engine::ParticleSystem> _confettyExplosion1, _confettyRibbon, _confettyRibbon2;

    bool _wardrobeEnable = true;
    engine::RoutineHandle _firstLooks;
};
