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
// edited: objects are pulled out of it and dropped into it, and the selected one is painted.
class UI_BagManager : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::BAG; }

    void Open() override;
    void Close() override;
    bool ForceClose() const override { return true; }
    bool OnAndroidBackButtonPressed() override;

    UI_AbstractBagManager* GetBag(ItemType itemType) const; // null: it has no tab
    Qelm_TabManager& GetTabManager() const { return *_tabManager; }

    // Whether the ways to the store can be used.
    void EnableCardButtonPlus() { SetCardButtonPlus(true); }
    void DisableCardButtonPlus() { SetCardButtonPlus(false); }

    // Whether tabs without anything for the selected object are closed to the player.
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
    std::array<engine::Ref<UI_AbstractBagManager>, 5> _listBags; // by item type, as the tabs are
    engine::Ref<UI_BagPreviewObject> _bagPreviewObject;
    engine::Ref<UI_BagAnimations> _uiBagAnimations;
    engine::Ref<UI_AbstractBagManager> _bagSelected;
};
