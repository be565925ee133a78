#pragma once

#include "Scripts/Qelm_Framework/Qelm_TabController.h"
#include "engine/core/Fields.h"

// A strip of tabs, of which one or none is selected. Their order is that of _listTabController.
class Qelm_TabManager : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    engine::Event<int> OnTabSelected;
    engine::Event<int> OnUnselectTabSelected; // raised when the selected tab is pressed again

    // Does what a press on the tab does. True if the tab is selected now and was not before.
    bool SetTab(int index);
    void OnClickTab(int index) { SetTab(index); }
    void UnselectAllTabs();

    int GetAmountTabs() const { return static_cast<int>(_listTabController.size()); }
    Qelm_TabController* GetTabByIndex(int index) const; // null: none
    Qelm_TabController* GetCurrentTabController() const { return GetTabByIndex(_indexSelected); }
    int GetCurrentIndex() const { return GetCurrentTabController() ? _indexSelected : -1; }

    void HideAllTabs();
    void EnableAllTabs();
    void DisableAllTabs();
    void EnableTab(int index) { SetEnabled(GetTabByIndex(index), true); }
    void DisableTab(int index) { SetEnabled(GetTabByIndex(index), false); }
    bool IsOnlyThisTabEnable(int index) const;

    float alphaDisable() const { return _alphaDisable; }
    void SetAlphaDisable(float alpha) { _alphaDisable = alpha; }

protected:
    void OnStarted() override;

private:
    void SetEnabled(Qelm_TabController* tab, bool enabled) const;
    void Scale(Qelm_TabController* tab, float scale) const;

    std::vector<engine::Ref<Qelm_TabController>> _listTabController;
    float _scaleFactor = 0; // the selected tab's scale; 0: tabs keep their size
    float _timeScaleFactor = 0.5f;
    bool _canDeselect = true;
    float _alphaDisable = 0.5f;
    int _indexSelected = -1;
};
