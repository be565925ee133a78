/*
 * Runs the wardrobe screen: it dresses a preview figure from lists, random looks or the saved
 * skin, and sends the result to the server on confirmation. Opening makes sure that the player's
 * record has a skin, builds the figure from it and gives its controller to the lists and slot
 * buttons. Changes from the lists arrive in OnChangeSkinPart and whole looks go through Dress;
 * both refresh the price. The panel state decides whether the player may leave and what is offered
 * to him. The blocker is on during the first looks, and from confirmation until the answer has
 * been handled.
 */
#include "wardrobe/UI_AvatarCustomizationManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/DragPreviewObject.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "avatars/AvatarPreview.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/render/ParticleSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/RectTransform.h"
#include "wardrobe/UI_AvatarCustomizationBtnConfirm.h"
#include "wardrobe/UI_AvatarCustomizationChangeSkin.h"
#include "wardrobe/UI_CatalogClothesManager.h"
#include "wardrobe/UI_CatalogClothesPaintManager.h"

ENGINE_COMPONENT(UI_AvatarCustomizationManager);

using enum AvatarCustomizationPanelState;
using BackButtons = Qelm_AndroidBackButtonManager;

// One state for the whole program, not for each wardrobe. OnStarted sets it back to CHANGE_SKIN,
// so another state must be set after that and before Open, where it is read.
static AvatarCustomizationPanelState _avatarCustomizationPanelState = CHANGE_SKIN;

AvatarCustomizationPanelState UI_AvatarCustomizationManager::GetAvatarCustomizationPanelState() {
    return _avatarCustomizationPanelState;
}

void UI_AvatarCustomizationManager::SetAvatarCustomizationPanelState(
    AvatarCustomizationPanelState state) {
    _avatarCustomizationPanelState = state;
}

static void Report(const std::string& event) {
    Qelm_AnalyticsManager::Instance().CustomEvent("avatar_customization_" + event);
}

void UI_AvatarCustomizationManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_avatarPreview", _avatarPreview)("_dragPreviewObject", _dragPreviewObject);
    f("figure", _figure);
    f("_sheet", _sheet)("_tabManager", _tabManager);
    f("_catalogClothesManager", _catalogClothesManager);
    f("_catalogColorsManager", _catalogColorsManager);
    f("_catalogStickerManager", _catalogStickerManager);
    f("_holderButtonsCustomizeClothes", _holderButtonsCustomizeClothes);
    f("avatarCustomizationChangeSkin", avatarCustomizationChangeSkin);
    f("_btnWardrobe", _btnWardrobe)("_btnClose", _btnClose)("_btnConfirm", _btnConfirm);
    f("_btnRandomize", _btnRandomize)("_btnRandomizeClothes", _btnRandomizeClothes);
    f("_btnReset", _btnReset);
    f("_imgWardrobeClose", _imgWardrobeClose)("_imgWardrobeOpen", _imgWardrobeOpen);
    f("_titlePanel", _titlePanel)("_blockerUI", _blockerUI);
    f("_confettyExplosion1", _confettyExplosion1);
    f("_confettyRibbon", _confettyRibbon)("_confettyRibbon2", _confettyRibbon2);
}

void UI_AvatarCustomizationManager::OnStarted() {
    using Self = UI_AvatarCustomizationManager;
    // The bank, which may lie over the wardrobe, gets the back key first.
    BackButtons::Instance().Suscribe(this, BackButtons::LAYER_1);
    SetAvatarCustomizationPanelState(CHANGE_SKIN);
    // The first tab is chosen before the handlers are attached, so that this choice plays no sound
    // and opens no list.
    _tabManager->SetTab(0);
    _catalogClothesManager->SetTab(0);
    _tabManager->OnTabSelected += {this, &Self::OnTabSelected};
    for (int i = 0; i < _tabManager->GetAmountTabs(); ++i) {
        auto& tab = *_tabManager->GetTabByIndex(i)->GetComponent<engine::Button>();
        // The index is captured by value, since each button needs its own and the loop variable is
        // gone by the time of a click.
        tab.Clicked += {this, [this, i] { OnClickTab(i); }};
    }
    _catalogClothesManager->OnSectionSelected += {this, &Self::OnSectionSelected};
    _catalogColorsManager->OnClickBackButton += {this, &Self::ShowClothes};
    _catalogStickerManager->OnClickBackButton += {this, &Self::ShowClothes};
    for (auto* list : Lists()) {
        list->OnChangeSkinPart += {this, &Self::OnChangeSkinPart};
    }
    _holderButtonsCustomizeClothes->OnClickButton += {this, &Self::OnClickSlot};
    avatarCustomizationChangeSkin->OnChangeSkin += {this, &Self::OnChangeSkin};

    _btnClose->Clicked += {this, &Self::Close};
    _btnConfirm->Clicked += {this, &Self::OnClickButtonComplete};
    _btnWardrobe->Clicked += {this, &Self::SwapWardrobeState};
    _btnRandomize->Clicked += {this, &Self::OnRandomizeBtn};
    _btnRandomizeClothes->Clicked += {this, &Self::OnRandomizeBtnOnlyClothes};
    _btnReset->Clicked += {this, &Self::OnResetSkinBtn};
}

// --- Open and closed ---

void UI_AvatarCustomizationManager::Open() {
    if (isOpen()) return;
    auto& skin = GameData::userInformation().skin;
    // The reference makes the default go into the player's record, so that the reset button also
    // has a look to return to.
    if (!skin || skin->empty()) skin = GetDefaultSkin();
    PlaySound(AUDIO_CLIPS::MENU_CLICK);
    // Close may stop the first looks while the blocker is on, so it is cleared here, before OnOpen
    // may start them again.
    _blockerUI->SetActive(false);
    Qelm_UI_AbstractElement::Open();
}

void UI_AvatarCustomizationManager::OnOpen() {
    _avatarPreview->Open();
    // The controller must exist before the lists receive it and before RefreshOnPanelState, which
    // reads the figure's skin to work out the price. The clothes open last, when their list knows
    // the figure, the panel state and the wardrobe state that its cards depend on.
    _avatarCustomizationController =
        &_avatarPreview->CreateAvatar(GameData::userInformation().skin);
    _holderButtonsCustomizeClothes->SetAvatar(*_avatarCustomizationController);
    for (auto* list : Lists()) {
        list->SetAvatar(*_avatarCustomizationController);
    }
    RefreshOnPanelState();
    ShowClothes();
    SlideIn();

    const auto state = GetAvatarCustomizationPanelState();
    Report(state == CREATE_SKIN ? "create_skin" : state == REGISTER ? "register" : "change_skin");
    if (HasFigure(state)) {
        _avatarPreview->CreateRandomAnimations("", 2);
    } else {
        _avatarPreview->DestroyRandomAnimations();
        // The handle is kept so that Close can stop the routine, which would otherwise go on
        // dressing the figure.
        _firstLooks = StartRoutine(ShowFirstLooks());
    }
}

void UI_AvatarCustomizationManager::RefreshOnPanelState() {
    const auto state = GetAvatarCustomizationPanelState();
    const bool hasFigure = HasFigure(state);
    _btnClose->object().SetActive(hasFigure);
    _titlePanel->SetActive(!hasFigure);
    _btnWardrobe->object().SetActive(hasFigure);
    for (auto* list : Lists()) {
        list->avatarCustomizationPanelState = state;
    }
    // New players see everything, since the button to switch is hidden from them. Players with a
    // figure keep their last choice: false stays false for CHANGE_SKIN, but becomes true for
    // REGISTER.
    SetWardrobeState(_wardrobeEnable || !hasFigure);
    RefreshPricesOnButton();
}

void UI_AvatarCustomizationManager::SlideIn() {
    // A slide that is still running would pull the sheet away from its new starting point, one
    // sheet width to the side.
    engine::KillTweens(*_sheet);
    _sheet->SetAnchoredPosition({_sheet->Width(), 0});
    engine::SlideTo(*_sheet, {}, 0.35f).SetEase(engine::Ease::OutCubic);
}

void UI_AvatarCustomizationManager::Close() {
    if (!isOpen()) return;
    StopRoutine(_firstLooks);
    CloseAll();
    _avatarPreview->Close();
    PlaySound(AUDIO_CLIPS::ITEM_SELECT);
    Qelm_UI_AbstractElement::Close();
}

// Ends the wait for the server, else leaves the wardrobe. A new player has nowhere to go back to.
bool UI_AvatarCustomizationManager::OnAndroidBackButtonPressed() {
    if (!isOpen()) return false;
    // The wait is tested first because the blocker is on during it. The request isn't taken back:
    // if it succeeds, the answer comes as LATE.
    if (avatarCustomizationChangeSkin->StopWaiting()) {
        _blockerUI->SetActive(false);
        return true;
    }
    // False leaves the key unused here, for a new player.
    if (!HasFigure(GetAvatarCustomizationPanelState())) return false;
    // With the blocker on, as while a purchase is celebrated, the key is used up but the wardrobe
    // stays open.
    if (!_blockerUI->activeSelf()) Close();
    return true;
}

// --- Lists ---

std::vector<UI_AbstractCustomizationScroll*> UI_AvatarCustomizationManager::Lists() const {
    // Events, figure, panel state, wardrobe state and closing all reach the lists through this
    // one, so a new list has to be added here.
    return {_catalogClothesManager, _catalogColorsManager, _catalogStickerManager};
}

void UI_AvatarCustomizationManager::OpenList(UI_AbstractCustomizationScroll& list) {
    // Closing the others first keeps one list open at a time. It also closes this list if it is
    // open, so that Open builds its cards anew.
    CloseAll();
    _currentCatalog = &list;
    list.Open();
}

void UI_AvatarCustomizationManager::ShowClothes() {
    OpenList(*_catalogClothesManager);
}

void UI_AvatarCustomizationManager::CloseAll() {
    for (auto* list : Lists()) {
        if (list->isOpen()) list->Close();
    }
}

void UI_AvatarCustomizationManager::OnTabSelected(int index) {
    PlaySound(AUDIO_CLIPS::ITEM_SELECT);
    // The tab is set before the list opens, so that the cards are made for the new tab.
    _catalogClothesManager->SetTab(index);
    ShowClothes();
    LookCloser(index);
}

// A tap on the selected tab leads back from colours and stickers to the clothes.
void UI_AvatarCustomizationManager::OnClickTab(int index) {
    const bool isSelected = index == _tabManager->GetCurrentIndex();
    // Clothes that are already open are left alone, so that a second tap doesn't throw the player
    // back to the top of the list.
    if (isSelected && !_catalogClothesManager->isOpen()) ShowClothes();
}

// Enlarges the figure on the tabs for the head and for the shoes, where the items are small.
void UI_AvatarCustomizationManager::LookCloser(int tab) {
    struct View {
        float scale = 1;
        float up = 0; // as a fraction of the figure's height
    };
    View view;
    if (tab == 1 || tab == 5) view = {1.3f};
    // Scaled this much, the figure must also be moved: at a height of 500 it goes up by 0.98 * 500
    // = 490. Tabs without a view of their own return to scale 1 and position 0.
    if (tab == 4) view = {2.2f, 0.98f};
    auto& rect = *_figure->GetComponent<engine::RectTransform>();
    // Scale and position are animated on two different objects, so both are stopped before a quick
    // change of tab starts new ones.
    engine::KillTweens(*_figure);
    engine::KillTweens(rect);
    engine::ScaleTo(*_figure, engine::Vec3(view.scale), 0.45f).SetEase(engine::Ease::InOutQuad);
    engine::SlideTo(rect, {0, view.up * rect.Size().y}, 0.45f).SetEase(engine::Ease::InOutQuad);
}

void UI_AvatarCustomizationManager::OnSectionSelected(BODY_SECTION section) {
    // Only some sections have colours or stickers to choose, so the slot buttons follow the
    // section shown.
    _holderButtonsCustomizeClothes->SetActiveColorsAndStickers(section);
}

void UI_AvatarCustomizationManager::OnClickSlot(const SkinSlot& slot) {
    // Indexed by the slot's type, so the order must match the values of TYPE_BUTTON.
    static constexpr const char* Events[] = {"color_open", "sticker_open", "sticker_color_open"};
    PlaySound(AUDIO_CLIPS::ITEM_SELECT);
    const bool isSticker = slot.type == TYPE_BUTTON::STICKER;
    UI_CatalogClothesPaintManager* list = _catalogColorsManager;
    // Only the type STICKER opens the stickers; a sticker's colour is chosen in the colour list,
    // like that of clothes.
    if (isSticker) list = _catalogStickerManager;
    // The list needs the slot before it opens, since the slot says which part its cards apply to.
    list->SetClothesSelected(slot);
    OpenList(*list);
    Report(Events[int(slot.type)]);
}

void UI_AvatarCustomizationManager::OnChangeSkinPart() {
    // A colour or sticker picked in the other two lists has to appear on the slot buttons as well.
    if (!_catalogClothesManager->isOpen()) _holderButtonsCustomizeClothes->Refresh();
    RefreshPricesOnButton();

    engine::SceneObject& figure = _avatarCustomizationController->object();
    // Quick taps restart the bounce from the same shape, 2% wider and 4% lower, and it ends at
    // scale 1 each time.
    engine::KillTweens(figure);
    figure.SetLocalScale({1.02f, 0.96f, 1.02f});
    engine::ScaleTo(figure, engine::Vec3(1), 0.35f).SetEase(engine::Ease::OutBack);
}

void UI_AvatarCustomizationManager::SwapWardrobeState() {
    PlaySound(AUDIO_CLIPS::ITEM_SELECT);
    SetWardrobeState(!_wardrobeEnable);
}

void UI_AvatarCustomizationManager::SetWardrobeState(bool enable) {
    _imgWardrobeClose->SetActive(enable);
    _imgWardrobeOpen->SetActive(!enable);
    // The icons above are set even if nothing changes, so they also match on the first opening.
    // The lists hear only of a real change, since an open one would build all its cards again.
    if (std::exchange(_wardrobeEnable, enable) == enable) return;
    for (auto* list : Lists()) {
        list->SetWardrobeState(enable);
    }
}

// --- Whole looks ---

Skin UI_AvatarCustomizationManager::GetSkin() const {
    return _avatarCustomizationController->GetSkin();
}

void UI_AvatarCustomizationManager::Dress(const std::optional<Skin>& skin) {
    _avatarCustomizationController->ApplySkin(skin);
    RefreshPricesOnButton();
    // A whole look changes many parts at once without a tap on a card; opening the clothes again
    // marks the cards that are now worn.
    ShowClothes();
}

void UI_AvatarCustomizationManager::RandomizeSkin(const std::optional<Skin>& currentSkin,
                                                  RandomSkinColor skinColor) {
    // New players have the whole wardrobe listed, yet false is passed for them, as their figure
    // must come from what they own.
    const bool fromAll = _wardrobeEnable && HasFigure(GetAvatarCustomizationPanelState());
    Dress(GetRandomSkin(fromAll, currentSkin, skinColor));
}

void UI_AvatarCustomizationManager::OnRandomizeBtn() {
    PlaySound(AUDIO_CLIPS::ITEM_SELECT);
    RandomizeSkin({}, RandomSkinColor::LIGHT);
    Report("randomize_all");
}

void UI_AvatarCustomizationManager::OnRandomizeBtnOnlyClothes() {
    PlaySound(AUDIO_CLIPS::ITEM_SELECT);
    // The current skin is passed along so that only the clothes change; OnRandomizeBtn passes none
    // and gets a whole new figure.
    RandomizeSkin(GetSkin(), RandomSkinColor::DEFAULT);
    Report("randomize_clothes");
}

void UI_AvatarCustomizationManager::OnResetSkinBtn() {
    PlaySound(AUDIO_CLIPS::ITEM_SELECT);
    // This is the skin in the player's record, so whatever was tried on since is dropped.
    Dress(GameData::userInformation().skin);
    Report("reset_skin");
}

// A new player sees what there is to choose from, and begins with the last of five looks.
engine::Routine UI_AvatarCustomizationManager::ShowFirstLooks() {
    using engine::Seconds;
    const auto scaleButton = [this](float scale) {
        engine::ScaleTo(_btnRandomize->object(), engine::Vec3(scale), 0.3f)
            .SetEase(engine::Ease::InCubic);
    };
    // The blocker stays on for about 2.2 seconds: 0.7 and 0.5 of waiting, then five looks of 0.2
    // each.
    _blockerUI->SetActive(true);
    co_await Seconds(0.7f);
    scaleButton(1.25f);
    co_await Seconds(0.5f);
    PlaySound(AUDIO_CLIPS::RANDOM_SKIN);
    for (int look = 0; look < 5; ++look) {
        // The confetti starts with the third look; the fifth, at index 4, is the one that stays
        // and the only SUPER_LIGHT one.
        if (look == 2) PlayConfetti();
        RandomizeSkin({}, look < 4 ? RandomSkinColor::DEFAULT : RandomSkinColor::SUPER_LIGHT);
        co_await Seconds(0.2f);
    }
    // The last look goes into the record, so that the reset button leads back to it and not to the
    // default skin.
    GameData::userInformation().skin = GetSkin();
    scaleButton(1);
    _blockerUI->SetActive(false);
    _avatarPreview->CreateRandomAnimations("Wave", 2);
}

// --- For good ---

void UI_AvatarCustomizationManager::RefreshPricesOnButton() {
    // The price is worked out from the figure as it is dressed now, so this must follow each
    // change of skin and each purchase.
    const SkinPrice price(GetSkin());
    _btnConfirm->GetComponent<UI_AvatarCustomizationBtnConfirm>()->ShowPrice(
        price.gold, price.silver, !HasFigure(GetAvatarCustomizationPanelState()));
}

void UI_AvatarCustomizationManager::OnClickButtonComplete() {
    _blockerUI->SetActive(true);
    if (!avatarCustomizationChangeSkin->OnClickButtonComplete(GetSkin())) {
        // Nothing was sent, so no answer will come to remove the blocker. After a successful send,
        // OnChangeSkin or the back key removes it.
        _blockerUI->SetActive(false);
    }
}

void UI_AvatarCustomizationManager::OnChangeSkin(ChangeSkinResult result) {
    if (!isOpen()) return;
    // The player has gone on using the wardrobe, so it stays open and the blocker is left as it
    // is. Only the price changes, since pieces bought by the late request are now owned.
    if (result == ChangeSkinResult::LATE) return RefreshPricesOnButton();
    const auto state = GetAvatarCustomizationPanelState();
    if (result == ChangeSkinResult::BOUGHT && HasFigure(state)) {
        // After a purchase the wardrobe stays open, and Celebrate removes the blocker at its end.
        // A free change closes it, and so does any success of a new player.
        StartRoutine(Celebrate());
        return;
    }
    _blockerUI->SetActive(false);
    // The figure keeps the refused look, so the player can change it or confirm again.
    if (result == ChangeSkinResult::REFUSED) return;
    Close();
    // Raised after Close, so listeners find the wardrobe closed. They get the state that was read
    // at the start.
    if (!HasFigure(state)) OnNeedToExitAvatarCustomization.Invoke(state);
}

engine::Routine UI_AvatarCustomizationManager::Celebrate() {
    PlaySound(AUDIO_CLIPS::BUY_ITEM);
    // The new pieces are owned by now, so the button drops their price while the confetti is still
    // falling.
    RefreshPricesOnButton();
    _dragPreviewObject->RotateObjectBuyingEffect(1);
    PlayConfetti();
    co_await engine::Seconds(1);
    _blockerUI->SetActive(false);
}

void UI_AvatarCustomizationManager::PlayConfetti() {
    for (engine::ParticleSystem* confetti :
         {_confettyExplosion1.get(), _confettyRibbon.get(), _confettyRibbon2.get()}) {
        confetti->Play();
    }
}
