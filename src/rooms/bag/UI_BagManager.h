#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/ItemType.h"

#include <array>

class ObjectRoomController;
class Qelm_TabManager;
class UI_AbstractBagManager;
class UI_BagAnimations;
class UI_BagPreviewObject;

// What the player owns, in a drawer at the lower edge of the screen. While it is open the room is
// edited: objects are dragged out of the drawer and back, and the selected one is painted.
class UI_BagManager : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::BAG; }

    void Open() override;
    void Close() override;
    bool ForceClose() const override { return true; }
    bool OnAndroidBackButtonPressed() override;
    bool IsSliding() const; // in or out

    UI_AbstractBagManager* GetBag(ItemType itemType) const; // null: it has no tab
    Qelm_TabManager& GetTabManager() const { return *_tabManager; }

    // Switches the buttons that lead to the store on or off.
    void EnableCardButtonPlus() { SetCardButtonPlus(true); }
    void DisableCardButtonPlus() { SetCardButtonPlus(false); }

    // Whether tabs that have nothing for the selected object are disabled.
    bool flagControlTabsEnableDependingItem = true;

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    void OnPressTab(int index);
    void OnObjectSelected(ObjectRoomController&);
    void OnObjectUnselected();
    void SetCardButtonPlus(bool active);
    static void ShowAvatarPanel(bool show);

    engine::Ref<Qelm_TabManager> _tabManager;
    std::array<engine::Ref<UI_AbstractBagManager>, 5> _listBags; // the index is the ItemType
    engine::Ref<UI_BagPreviewObject> _bagPreviewObject;
    engine::Ref<UI_BagAnimations> _uiBagAnimations;
    engine::Ref<UI_AbstractBagManager> _bagSelected;
};
