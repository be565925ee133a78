/*
 * Runs the drawer as a whole: it slides the panel, switches the room's build mode and keeps one
 * tab selected. OnPressTab sets `_bagSelected`, which survives closing, so the next opening
 * returns to the same tab. When an object is selected, the current tab is refreshed first, and
 * then the texture and sticker tabs are enabled or disabled by what they have for it.
 */
#include "rooms/bag/UI_BagManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "rooms/bag/UI_AbstractBagManager.h"
#include "rooms/bag/UI_BagAnimations.h"
#include "rooms/bag/UI_BagPreviewObject.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ObjectRoomController.h"
#include "rooms/scene/CurrentRoom.h"

ENGINE_COMPONENT(UI_BagManager);

// A tab's index is the ItemType that the tab shows.
static int TabOf(ItemType itemType) {
    // The enum's values serve as array indexes and as tab numbers, so the scene's tabs must follow
    // the same order.
    return static_cast<int>(itemType);
}

// Leaves out the base class's `container`: UI_BagAnimations shows and hides the panel.
void UI_BagManager::Fields(engine::FieldList& f) {
    f("_tabManager", _tabManager)("_bagPreviewObject", _bagPreviewObject);
    f("_bagObjectManager", _listBags[TabOf(ItemType::OBJECT)]);
    f("_bagComponentManager", _listBags[TabOf(ItemType::COMPONENT)]);
    f("_bagColorManager", _listBags[TabOf(ItemType::COLOR)]);
    f("_bagTextureManager", _listBags[TabOf(ItemType::TEXTURE)]);
    f("_bagStickerManager", _listBags[TabOf(ItemType::STICKER)]);
}

void UI_BagManager::OnCreated() {
    _uiBagAnimations = GetComponent<UI_BagAnimations>();
}

void UI_BagManager::OnStarted() {
    Qelm_AndroidBackButtonManager::Instance().Suscribe(this,
                                                       Qelm_AndroidBackButtonManager::LAYER_0);
    SelectedObjectManager::OnObjectSelected += {this, &UI_BagManager::OnObjectSelected};
    SelectedObjectManager::OnObjectUnselected += {this, &UI_BagManager::OnObjectUnselected};
    _tabManager->OnTabSelected += {this, &UI_BagManager::OnPressTab};
}

UI_AbstractBagManager* UI_BagManager::GetBag(ItemType itemType) const {
    // A negative value turns into a huge unsigned one, so the single comparison below rejects both
    // ends of the range.
    const auto tab = static_cast<std::size_t>(itemType);
    return tab < _listBags.size() ? _listBags[tab].get() : nullptr;
}

void UI_BagManager::SetCardButtonPlus(bool active) {
    for (const auto& bag : _listBags) {
        bag->SetFlagPlusButtonActive(active);
    }
}

// --- Open and closed ---

bool UI_BagManager::IsSliding() const {
    return _uiBagAnimations->IsInAnimation();
}

void UI_BagManager::Open() {
    // While the panel still slides out, a request to open is dropped, not queued.
    if (isOpen() || IsSliding()) return;
    Qelm_UI_AbstractElement::Open();
    ShowAvatarPanel(false);
    CurrentRoom::Instance()->SetBuildMode(true);
    _uiBagAnimations->AnimationIn();
    // A tab from an earlier visit is opened directly, which skips the tab sound and the closing
    // step of OnPressTab. All tabs are enabled, as Close has cleared the selection that may have
    // limited them.
    if (_bagSelected) {
        _tabManager->EnableAllTabs();
        _bagSelected->Open();
    } else {
        // On the first opening no tab is chosen yet; selecting one leads to OnPressTab, which
        // opens its bag.
        _tabManager->SetTab(TabOf(ItemType::OBJECT));
    }
}

void UI_BagManager::Close() {
    // Unlike Open, this doesn't wait for a slide: closing during the way in replaces that slide
    // with the way out.
    if (!isOpen()) return;
    if (_bagSelected) _bagSelected->Close();
    _uiBagAnimations->AnimationOut();
    ShowAvatarPanel(true);
    CurrentRoom& room = *CurrentRoom::Instance();
    room.SetBuildMode(false);
    // There is no selection manager until the room has been joined.
    if (room.selectedObject()) room.selectedObject()->CleanObjectSelected();
    Qelm_UI_AbstractElement::Close();
}

// Shows or hides the buttons for the player's avatar: they are of no use while the bag is open.
void UI_BagManager::ShowAvatarPanel(bool show) {
    auto* panel =
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::AVATAR_PANEL);
    if (!panel) return;
    show ? panel->Open() : panel->Close();
}

bool UI_BagManager::OnAndroidBackButtonPressed() {
    // Remembered before Close changes it. The result tells whether this press closed the drawer:
    // false means that it was closed already.
    const bool wasOpen = isOpen();
    Close();
    return wasOpen;
}

// --- Tabs ---

void UI_BagManager::OnPressTab(int index) {
    // The very first tab has none to replace, so it opens without the sound.
    if (_bagSelected) {
        AudioManager::Instance().Play(AUDIO_CLIPS::TAB_SELECT);
        _bagSelected->CloseFromTab();
    }
    // The index isn't checked here: it has to be from 0 to 4, the range of the array.
    _bagSelected = _listBags[index];
    _bagSelected->Open();
    _bagPreviewObject->SetBagItemType(_bagSelected->itemType());
}

void UI_BagManager::OnObjectSelected(ObjectRoomController&) {
    // Runs before the check of the flag, so the current tab follows the selection even if tabs
    // aren't to be disabled.
    if (_bagSelected) _bagSelected->UpdateSelectedObject();
    if (!flagControlTabsEnableDependingItem) return;
    bool isClosed = false; // the open tab has been disabled
    for (const ItemType paint : {ItemType::TEXTURE, ItemType::STICKER}) {
        // HasElements builds the list afresh with the new selection, so it also answers for tabs
        // that are closed.
        if (GetBag(paint)->HasElements()) {
            _tabManager->EnableTab(TabOf(paint));
        } else {
            _tabManager->DisableTab(TabOf(paint));
            // Only noted here, so that both tabs are up to date before the switch. If stickers are
            // open and the new object takes none of the owned ones, the sticker tab is disabled
            // and the colours open after the loop.
            if (GetBag(paint) == _bagSelected) isClosed = true;
        }
    }
    if (isClosed) _tabManager->SetTab(TabOf(ItemType::COLOR)); // every object accepts colours
}

void UI_BagManager::OnObjectUnselected() {
    // With no object selected, the paint tabs list without the filter by parts.
    if (_bagSelected) _bagSelected->UpdateSelectedObject();
    _tabManager->EnableAllTabs(); // the object may have closed some
}
