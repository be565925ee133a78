/*
 * Slides a drawer in from the left and shows the list of the selected tab in it. OnOpen fits the
 * width, selects a tab and starts the slide. Close only starts the slide back; the element is
 * really closed in CloseComplete, when that slide has ended. Both directions share one tween, so a
 * new slide replaces the one before.
 */
#include "social/UI_OpenChatPanel.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>

ENGINE_COMPONENT(UI_OpenChatPanel);

static engine::Tween SlideRect(engine::RectTransform& rect, engine::Vec2 to, float seconds) {
    return engine::SlideTo(rect, to, seconds).SetEase(engine::Ease::OutExpo);
}

void UI_OpenChatPanel::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_tabManager", _tabManager)("_lists", _lists)("_findUserManager", _findUserManager);
    f("_popUpRectTransform", _popUpRectTransform)("_imgButtonPressed", _imgButtonPressed);
    f("_btnClose", _btnClose);
}

void UI_OpenChatPanel::OnStarted() {
    _tabManager->OnTabSelected += {this, &UI_OpenChatPanel::OnTabSelected};
    _btnClose->Clicked += {this, &UI_OpenChatPanel::Close};
    using BackKey = Qelm_AndroidBackButtonManager;
    // LAYER_2: panels that open over the drawer are offered the back key first.
    BackKey::Instance().Suscribe(this, BackKey::LAYER_2);
}

void UI_OpenChatPanel::OnTabSelected(int index) {
    for (int i = 0; i < static_cast<int>(_lists.size()); ++i) {
        // Relies on _lists having the order of the tabs. A change of tab closes the search too; it
        // is spared only when the whole drawer closes.
        i == index ? _lists[i]->Open() : _lists[i]->Close();
    }
    UpdateSelectedTab();
}

void UI_OpenChatPanel::UpdateSelectedTab() {
    const auto* tab = _tabManager->GetCurrentTabController();
    if (!tab) return;
    engine::KillTweens(*_imgButtonPressed);
    SlideRect(*_imgButtonPressed, tab->GetComponent<engine::RectTransform>()->anchoredPosition(),
              0.3f);
}

// --- Open and closed ---

void UI_OpenChatPanel::OnOpen() {
    // Must come before the slide, whose starting point is taken from the width.
    Resize();
    const int selected = _tabManager->GetCurrentIndex();
    // A negative index means that no tab is selected yet, so the first is set. Otherwise the
    // handler is called directly, because the lists were closed with the drawer and the tab itself
    // doesn't change.
    selected < 0 ? static_cast<void>(_tabManager->SetTab(0)) : OnTabSelected(selected);
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    AudioManager::Instance().Play(AUDIO_CLIPS::BAG_OPEN);
    _popUpRectTransform->SetAnchoredPosition({-_popUpRectTransform->Width(), 0});
    SlideTo(0);
}

// The panel takes at most half of the screen's width, so that the room stays in view.
void UI_OpenChatPanel::Resize() {
    const auto* canvas = object().GetComponentInParents<engine::Canvas>();
    if (!canvas) return;
    // On a canvas 1600 wide, a panel of 900 becomes 800 and one of 600 stays. The result replaces
    // the width, so a later call can narrow the panel but not widen it.
    _popUpRectTransform->SetWidth(std::min(_popUpRectTransform->Width(), canvas->size().x / 2));
}

void UI_OpenChatPanel::Close() {
    // Also covers the back key, which calls Close without asking first; a closed drawer would
    // otherwise play its sound and slide.
    if (!isOpen()) return;
    AudioManager::Instance().Play(AUDIO_CLIPS::BAG_CLOSE);
    SlideTo(-_popUpRectTransform->Width()).OnComplete({this, &UI_OpenChatPanel::CloseComplete});
}

void UI_OpenChatPanel::CloseComplete() {
    Qelm_UI_AbstractElement::Close();
    for (const auto& list : _lists) {
        if (list != _findUserManager) list->Close();
    }
}

engine::Tween& UI_OpenChatPanel::SlideTo(float x) {
    // Two tweens must not move the same panel. The stored tween is returned by reference so that
    // Close can attach its completion to it.
    _animTween.Kill();
    _animTween = SlideRect(*_popUpRectTransform, {x, 0}, 0.4f);
    return _animTween;
}

bool UI_OpenChatPanel::OnAndroidBackButtonPressed() {
    const bool wasOpen = isOpen();
    Close();
    return wasOpen;
}
