/*
 * Fills two strips of tabs with tag rows and turns each tap into one OnTagSelected event with the
 * tags to list. ShowPrincipalTags is the starting point: it fills the principal strip, hides the
 * finer one and sends the tags of all rows with -1 as the selected tag. Selecting a principal tab
 * fills the finer strip, and deselecting goes back one level. Tabs and rows share their index, and
 * the whole class depends on that.
 */
#include "store/UI_CatalogTagManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "rooms/bag/UI_BagPanelTagManager.h"

ENGINE_COMPONENT(UI_CatalogTagManager);

namespace {

constexpr int EmptySlot = 1000;

// The surfaces that patterns are made for: walls, floors and paintings.
const std::vector<TagItemData> Surfaces{{0, {40}, "Surface_Wall", 40},
                                        {1, {20}, "Surface_Floor", 20},
                                        {2, {61}, "Tag_Atlas[Tag_Atlas_20]", 61}};

// Item types without principal tags of their own in TagUtils get the three surfaces.
const std::vector<TagItemData>& PrincipalTags(ItemType itemType) {
    const auto* rows = TagUtils::GetPrincipalTagDataByItemType(itemType);
    return rows ? *rows : Surfaces;
}

bool IsEmpty(const TagItemData& row) {
    return row.tags.empty() || row.tags.front() == EmptySlot;
}

void Show(Qelm_TabManager& strip, const std::vector<TagItemData>& rows) {
    strip.HideAllTabs();
    strip.UnselectAllTabs();
    for (int i = 0; i < static_cast<int>(rows.size()); ++i) {
        auto* tab = static_cast<UI_BagPanelTagIconController*>(strip.GetTabByIndex(i));
        // An empty row leaves its tab hidden instead of moving the next ones up. With row 1 empty,
        // row 2 still sits in tab 2, so a tab's index can be used to look up its finer tags.
        if (!tab || IsEmpty(rows[i])) continue;
        tab->object().SetActive(true);
        tab->SetTags(rows[i]);
    }
}

const TagItemData& RowOf(const Qelm_TabManager& strip, int index) {
    return static_cast<UI_BagPanelTagIconController*>(strip.GetTabByIndex(index))->tagItemData();
}

} // namespace

void UI_CatalogTagManager::Fields(engine::FieldList& f) {
    f("_principalTabManager", _principalTabManager)("itemType", itemType);
    f.Optional("_subTabManager", _subTabManager);
}

void UI_CatalogTagManager::OnCreated() {
    using Me = UI_CatalogTagManager;
    _principalTabManager->OnTabSelected += {this, &Me::OnPrincipalTabSelected};
    _principalTabManager->OnUnselectTabSelected += {this, &Me::OnUnselectPrincipalTabSelected};
    // The finer strip is optional; ShowSubTags also does nothing without it.
    if (!_subTabManager) return;
    _subTabManager->OnTabSelected += {this, &Me::OnSubTabSelected};
    _subTabManager->OnUnselectTabSelected += {this, &Me::OnUnselectSubTabSelected};
}

void UI_CatalogTagManager::ShowPrincipalTags() {
    const Rows& rows = PrincipalTags(itemType);
    Show(*_principalTabManager, rows);
    ShowSubTags({});
    // For the three surfaces this sends 40, 20 and 61 together.
    std::vector<int> all;
    for (const TagItemData& row : rows) {
        all.insert(all.end(), row.tags.begin(), row.tags.end());
    }
    SendTagSelected(all, -1);
}

void UI_CatalogTagManager::ShowSubTags(const Rows& rows) {
    if (!_subTabManager) return;
    Show(*_subTabManager, rows);
    _subTabManager->object().SetActive(!rows.empty());
}

void UI_CatalogTagManager::SendTagSelected(const std::vector<int>& tags, int rootTagId) {
    // std::exchange returns the old value, so the first call is silent and sets the flag, and each
    // later call plays the sound.
    if (std::exchange(_flagFirstTabClicked, true))
        AudioManager::Instance().Play(AUDIO_CLIPS::TAB_SELECT);
    OnTagSelected.Invoke(tags, rootTagId);
}

void UI_CatalogTagManager::OnPrincipalTabSelected(int index) {
    // A copy, so the tags stay valid even if the tabs are filled anew while the event is handled.
    const TagItemData row = RowOf(*_principalTabManager, index);
    if (const auto* finer = TagUtils::GetSubTagDataByItemType(itemType))
        ShowSubTags((*finer)[index]);
    SendTagSelected(row.tags, row.rootTagId);
}

void UI_CatalogTagManager::OnSubTabSelected(int index) {
    const TagItemData row = RowOf(*_subTabManager, index);
    SendTagSelected(row.tags, row.rootTagId);
}

// Selects the principal tag again.
void UI_CatalogTagManager::OnUnselectSubTabSelected(int) {
    _subTabManager->UnselectAllTabs();
    // Fills the finer strip again with nothing selected and lists everything under the principal
    // tag. The principal strip needs a selected tab here, which holds because finer tags are shown
    // only after one was chosen.
    OnPrincipalTabSelected(_principalTabManager->GetCurrentIndex());
}
