/*
 * Runs a strip of tabs and remembers the selected one by its index in the list. A press on a
 * button goes to SetTab, which starts the scaling, unselects the tabs, and then selects the new
 * one and raises its event. The functions for hiding and disabling change objects, buttons and
 * opacity but leave the selection alone.
 */
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"

#include "engine/ui/Button.h"
#include "engine/ui/Groups.h"

ENGINE_COMPONENT(Qelm_TabController);
ENGINE_COMPONENT(Qelm_TabManager);

using engine::Button;

void Qelm_TabController::SelectTab() {
    // Set before the hook, so that IsSelected already gives the new state inside it.
    _selected = true;
    OnSelectTab();
}

void Qelm_TabController::UnselectTab() {
    _selected = false;
    OnUnselectTab();
}

void Qelm_TabManager::Fields(engine::FieldList& f) {
    f("_listTabController", _listTabController)("_scaleFactor", _scaleFactor);
    f("_timeScaleFactor", _timeScaleFactor)("_canDeselect", _canDeselect);
    f("_alphaDisable", _alphaDisable);
}

void Qelm_TabManager::OnStarted() {
    for (int i = 0; i < GetAmountTabs(); ++i) {
        auto* button = _listTabController[i]->GetComponent<Button>();
        // The index is captured by value, so each button keeps the position its tab had at the
        // start.
        if (button) button->Clicked += {this, [this, i] { SetTab(i); }};
    }
}

Qelm_TabController* Qelm_TabManager::GetTabByIndex(int index) const {
    return index >= 0 && index < GetAmountTabs() ? _listTabController[index].get() : nullptr;
}

bool Qelm_TabManager::SetTab(int index) {
    Qelm_TabController* tab = GetTabByIndex(index);
    if (!tab) return false;
    // A second press on the selected tab gives false whether or not it deselects, as no tab became
    // selected.
    if (index == _indexSelected) {
        if (!_canDeselect) return false;
        // The tab itself isn't told: its IsSelected stays true.
        Scale(tab, 1);
        // Raised before the index is cleared, so listeners still find this tab through
        // GetCurrentTabController.
        OnUnselectTabSelected.Invoke(index);
        _indexSelected = -1;
        return false;
    }
    // Must come before UnselectAllTabs, which sets the index to -1 and so loses the old tab.
    Scale(GetCurrentTabController(), 1);
    Scale(tab, _scaleFactor);
    UnselectAllTabs();
    // Set before the hook and the event, so that both see the new tab as the current one.
    _indexSelected = index;
    tab->SelectTab();
    OnTabSelected.Invoke(index);
    return true;
}

void Qelm_TabManager::UnselectAllTabs() {
    for (const auto& tab : _listTabController) {
        if (!tab) continue;
        // Tabs that were not selected get OnUnselectTab too, even the one that SetTab is about to
        // select, so overrides must bear repeated calls.
        tab->UnselectTab();
        if (_scaleFactor > 0) tab->object().SetLocalScale(engine::Vec3(1));
    }
    _indexSelected = -1;
}

void Qelm_TabManager::Scale(Qelm_TabController* tab, float scale) const {
    if (!tab || _scaleFactor <= 0) return;
    // Stops the tab's previous scaling, so that two tweens don't work on the same scale.
    tab->_scaling.Kill();
    tab->_scaling = engine::ScaleTo(tab->object(), engine::Vec3(scale), _timeScaleFactor);
    tab->_scaling.SetEase(engine::Ease::OutCubic);
}

// --- Hiding and disabling ---

void Qelm_TabManager::HideAllTabs() {
    for (const auto& tab : _listTabController) {
        if (tab) tab->object().SetActive(false);
    }
}

void Qelm_TabManager::EnableAllTabs() {
    for (const auto& tab : _listTabController) {
        SetEnabled(tab, true);
    }
}

void Qelm_TabManager::DisableAllTabs() {
    for (const auto& tab : _listTabController) {
        SetEnabled(tab, false);
    }
}

void Qelm_TabManager::SetEnabled(Qelm_TabController* tab, bool enabled) const {
    if (!tab) return;
    if (auto* button = tab->GetComponent<Button>()) button->SetInteractable(enabled);
    auto* group = tab->GetComponent<engine::OpacityGroup>();
    if (group) group->SetOpacity(enabled ? 1 : _alphaDisable);
}

bool Qelm_TabManager::IsOnlyThisTabEnable(int index) const {
    if (!GetTabByIndex(index)) return true;
    for (int i = 0; i < GetAmountTabs(); ++i) {
        const auto* tab = GetTabByIndex(i);
        const auto* button = tab ? tab->GetComponent<Button>() : nullptr;
        // For index 1 of three tabs the buttons must be off, on, off. Tabs without a button don't
        // count.
        if (button && button->interactable() != (i == index)) return false;
    }
    return true;
}
