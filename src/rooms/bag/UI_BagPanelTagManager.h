#pragma once

#include "Scripts/Qelm_Framework/Qelm_TabController.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/catalogs/TagUtils.h"

#include <optional>

class Load2DObject;
class Qelm_TabManager;

// A row of buttons that narrows a long list down to some tags. A tap on a principal tag may open a
// second row, with its sub-tags.
class UI_BagPanelTagManager : public Qelm_UI_AbstractElement {
public:
    static constexpr int AllTags = 1002; // lets everything through

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::BAG_PANEL_TAGS; }

    // Raised when the list should show only items that have one of these tags.
    engine::Event<const std::vector<int>&> OnTagSelected;

    void OpenFor(std::size_t elements); // opens only for long lists

    static bool Matches(const std::optional<std::vector<int>>& itemTags,
                        const std::vector<int>& selected);

protected:
    void OnCreated() override;
    void OnOpen() override { ShowPrincipalTags(); }

private:
    using Rows = std::vector<TagItemData>;

    void ShowPrincipalTags();
    void Show(const Rows& rows);
    void OnTabSelected(int index);
    void OnUnselectTabSelected(int index);
    const Rows& principal() const { return *TagUtils::GetPrincipalTagDataByItemType(itemType); }

    engine::Ref<Qelm_TabManager> _tabManager;
    ItemType itemType = ItemType::OBJECT;
    bool _hasSubTags = false;
    // The principal tag whose sub-tags are shown; -1: the principal tags are shown.
    int _indexPrincipalTabSelected = -1;
};

// A tag's button.
class UI_BagPanelTagIconController : public Qelm_TabController {
public:
    void Fields(engine::FieldList& f) override;

    void SetTags(const TagItemData& tagItemData);
    const TagItemData& tagItemData() const { return _tagItemData; }

protected:
    void OnSelectTab() override { _selectedTabGameobject->SetActive(true); }
    void OnUnselectTab() override { _selectedTabGameobject->SetActive(false); }

private:
    engine::Ref<Load2DObject> _load2DObject; // null: the button has a look of its own
    engine::Ref<engine::SceneObject> _selectedTabGameobject;
    TagItemData _tagItemData;
};
