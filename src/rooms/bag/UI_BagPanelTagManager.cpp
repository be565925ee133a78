/*
 * Runs the row of tag buttons and reports the chosen tags through OnTagSelected.
 * _indexPrincipalTabSelected tells how a tap is read: at -1 the tabs are principal tags, otherwise
 * they are the sub-tags of that principal tag. Both levels share the same tabs, and tab i belongs
 * to row i of the list last given to Show.
 */
#include "rooms/bag/UI_BagPanelTagManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"

#include <algorithm>

ENGINE_COMPONENT(UI_BagPanelTagManager);
ENGINE_COMPONENT(UI_BagPanelTagIconController);

namespace {

constexpr std::size_t LongList = 30;
constexpr int BackToPrincipalTags = 1000;

} // namespace

void UI_BagPanelTagManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_tabManager", _tabManager)("itemType", itemType)("_hasSubTags", _hasSubTags);
}

void UI_BagPanelTagManager::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    _tabManager->OnTabSelected += {this, &UI_BagPanelTagManager::OnTabSelected};
    _tabManager->OnUnselectTabSelected += {this, &UI_BagPanelTagManager::OnUnselectTabSelected};
}

void UI_BagPanelTagManager::OpenFor(std::size_t elements) {
    // 30 elements leave the row closed, 31 open it.
    if (elements > LongList) Open();
}

bool UI_BagPanelTagManager::Matches(const std::optional<std::vector<int>>& itemTags,
                                    const std::vector<int>& selected) {
    // AllTags also lets items without tags through; with any other selection they never match.
    return std::ranges::find(selected, AllTags) != selected.end() ||
           (itemTags && TagUtils::HasMatchingTags(*itemTags, selected));
}

// --- Rows ---

void UI_BagPanelTagManager::ShowPrincipalTags() {
    _indexPrincipalTabSelected = -1;
    Show(principal());
    // With no tag chosen, the selection is the union of the tags of all principal rows.
    std::vector<int> all;
    for (const TagItemData& row : principal()) {
        all.insert(all.end(), row.tags.begin(), row.tags.end());
    }
    OnTagSelected.Invoke(all);
}

void UI_BagPanelTagManager::Show(const Rows& rows) {
    _tabManager->HideAllTabs();
    _tabManager->UnselectAllTabs();
    for (int i = 0; i < static_cast<int>(rows.size()); ++i) {
        auto* button = dynamic_cast<UI_BagPanelTagIconController*>(_tabManager->GetTabByIndex(i));
        // A row without tags is skipped but keeps its index, so the later tabs still match their
        // rows. OnTabSelected relies on shown buttons having at least one tag.
        if (!button || rows[i].tags.empty()) continue;
        button->object().SetActive(true);
        button->SetTags(rows[i]);
    }
}

// --- Presses ---

void UI_BagPanelTagManager::OnTabSelected(int index) {
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    const auto& button =
        static_cast<const UI_BagPanelTagIconController&>(*_tabManager->GetTabByIndex(index));
    // A copy, because Show may give this same button a sub-tag's data before the tags are reported
    // below.
    const std::vector<int> tags = button.tagItemData().tags;
    if (tags.front() == BackToPrincipalTags) return ShowPrincipalTags();
    if (_hasSubTags && _indexPrincipalTabSelected < 0) {
        const Rows& finer = (*TagUtils::GetSubTagDataByItemType(itemType))[index];
        if (!finer.empty()) { // seasons have no sub-tags
            _indexPrincipalTabSelected = index;
            Show(finer);
        }
    }
    OnTagSelected.Invoke(tags);
}

void UI_BagPanelTagManager::OnUnselectTabSelected(int) {
    // Releasing a principal tag brings back the whole selection. Releasing a sub-tag keeps the
    // second row open and widens the selection to its principal tag.
    if (_indexPrincipalTabSelected < 0) return ShowPrincipalTags();
    _tabManager->UnselectAllTabs();
    OnTagSelected.Invoke(principal()[_indexPrincipalTabSelected].tags);
}

// --- Buttons ---

void UI_BagPanelTagIconController::Fields(engine::FieldList& f) {
    f.Optional("_load2DObject", _load2DObject);
    f("_selectedTabGameobject", _selectedTabGameobject);
}

void UI_BagPanelTagIconController::SetTags(const TagItemData& tagItemData) {
    _tagItemData = tagItemData;
    // Without an icon name the button keeps the picture it has.
    if (_load2DObject && !tagItemData.imageIconName.empty())
        _load2DObject->Load(tagItemData.imageIconName);
}
