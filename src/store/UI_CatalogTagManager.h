#pragma once

#include "data/catalogs/TagUtils.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"

class Qelm_TabManager;

// The store's filter: a strip of principal tags, and beside it the finer tags of the selected one.
// A second tap on a tag deselects it.
class UI_CatalogTagManager : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    // Raised with the tags whose items are to be listed, and with the selected tag (-1: none).
    engine::Event<const std::vector<int>&, int> OnTagSelected;

    void ShowPrincipalTags(); // and lists the items of all of them
    Qelm_TabManager& GetPrincipalTab() const { return *_principalTabManager; }
    Qelm_TabManager* GetSecondaryTab() const { return _subTabManager; } // null: no finer tags

protected:
    void OnCreated() override;

private:
    using Rows = std::vector<TagItemData>;

    void OnPrincipalTabSelected(int index);
    void OnUnselectPrincipalTabSelected(int) { ShowPrincipalTags(); }
    void OnSubTabSelected(int index);
    void OnUnselectSubTabSelected(int);
    void ShowSubTags(const Rows& rows);
    void SendTagSelected(const std::vector<int>& tags, int rootTagId);

    engine::Ref<Qelm_TabManager> _principalTabManager, _subTabManager;
    ItemType itemType = ItemType::OBJECT;
    bool _flagFirstTabClicked = false; // OnTagSelected has no sound the first time
};
