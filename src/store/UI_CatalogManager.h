#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/ItemType.h"

#include <array>

class Qelm_TabManager;
class UI_AbstractCatalog;
class UI_CatalogPreviewObjectManager;

// The store: five tabs, whose index is the ItemType that they sell, and one preview for all of
// them. It opens on the first tab, or on that of a given ItemType.
class UI_CatalogManager : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::CATALOG; }

    void Open() override { OpenTab(_openTabIndex); }
    void OpenWithParameters(std::any parameters) override;
    void Close() override;
    bool ForceClose() const override { return true; }
    bool OnAndroidBackButtonPressed() override;

    UI_AbstractCatalog* GetCatalog(ItemType itemType) const; // null: it sells no such thing
    Qelm_TabManager& GetTabManager() const { return *_tabManager; }
    UI_CatalogPreviewObjectManager& GetPreviewObject() const { return *_previewObjectManager; }

    // The tab that opens first: 0, unless a guided step needs another one.
    static void SetOpenTabIndex(int index) { _openTabIndex = index; }

protected:
    void OnCreated() override;
    void OnDeliverOpenUIToSuscribers() override {} // OpenTab does this once a tab is open

private:
    void OpenTab(int index);
    void HideRoom();
    void OnTabSelected(int index);
    void OnCloseUIElementType(Qelm_UI_AbstractElement&);
    void CloseCurrentCatalog();

    std::array<engine::Ref<UI_AbstractCatalog>, 5> _catalogs;
    engine::Ref<Qelm_TabManager> _tabManager;
    engine::Ref<UI_CatalogPreviewObjectManager> _previewObjectManager;
    engine::Ref<UI_AbstractCatalog> _currentCatalog;
    bool _flagFirstTabClicked = false; // the first tab makes no sound
    static inline int _openTabIndex = 0;
};
