/*
 * Opens and closes the store and switches its tabs. OpenTab opens the store and sets a tab in the
 * tab manager, whose event leads to OnTabSelected, which swaps the open catalog. The close button,
 * the back key and a catalog that closes by itself all end in Close. The room is hidden only after
 * the store has slid in, and Close shows it again.
 */
#include "store/UI_CatalogManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Entrance.h"
#include "rooms/scene/CurrentRoom.h"
#include "store/UI_AbstractCatalog.h"
#include "store/UI_CatalogPreviewObjectManager.h"

ENGINE_COMPONENT(UI_CatalogManager);

// The slots must follow the values of ItemType, because GetCatalog turns the type straight into an
// index.
void UI_CatalogManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_catalogObjectManager", _catalogs[0])("_catalogWorkshopManager", _catalogs[1]);
    f("_catalogColorManager", _catalogs[2])("_catalogTextureManager", _catalogs[3]);
    f("_catalogStickerManager", _catalogs[4]);
    f("_tabManager", _tabManager)("_previewObjectManager", _previewObjectManager);
}

void UI_CatalogManager::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    _tabManager->OnTabSelected += {this, &UI_CatalogManager::OnTabSelected};
    // A catalog that closes by itself takes the store with it. Switching tabs uses CloseFromTab,
    // which tells no subscribers, so it doesn't end up here.
    for (const auto& catalog : _catalogs) {
        SuscribeCloseUIElement({this, &UI_CatalogManager::OnCloseUIElementType},
                               catalog->elementType());
    }
    _catalogs.front()->GetButtonClose().Clicked += {this, &UI_CatalogManager::Close};
    // Screens that open over the store get the back key first.
    Qelm_AndroidBackButtonManager::Instance().Suscribe(this,
                                                       Qelm_AndroidBackButtonManager::LAYER_1);
}

// A negative value would wrap to a huge index, so the one comparison rejects values on both sides
// of 0 to 4.
UI_AbstractCatalog* UI_CatalogManager::GetCatalog(ItemType itemType) const {
    const auto index = static_cast<std::size_t>(itemType);
    return index < _catalogs.size() ? _catalogs[index].get() : nullptr;
}

// --- Open and closed ---

void UI_CatalogManager::OpenWithParameters(std::any parameters) {
    // The pointer form of any_cast gives null for empty parameters or another type instead of
    // throwing; the default tab opens then.
    const auto* itemType = std::any_cast<ItemType>(&parameters);
    OpenTab(itemType && GetCatalog(*itemType) ? static_cast<int>(*itemType) : _openTabIndex);
}

// A request while the store is open is ignored, even if it names another tab. The base's Open is
// called by its full name, as this class's own Open leads back here.
void UI_CatalogManager::OpenTab(int index) {
    if (isOpen()) return;
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    Qelm_UI_AbstractElement::Open();
    engine::CallLater(*this, engine::Entrance::SecondsToSlide,
                      {this, &UI_CatalogManager::HideRoom});
    _tabManager->SetTab(index);
    DeliverOpenUIToSuscribers(*this);
}

// Called when the store has slid in and covers the room.
void UI_CatalogManager::HideRoom() {
    // The store may have been closed during the slide, and then the room must stay visible.
    if (isOpen()) CurrentRoom::ShowRoom(false);
}

void UI_CatalogManager::OnCloseUIElementType(Qelm_UI_AbstractElement&) {
    if (isOpen()) Close();
}

// The catalog is closed through CloseFromTab, so its closing doesn't call back into this method.
void UI_CatalogManager::Close() {
    _previewObjectManager->Close();
    CloseCurrentCatalog();
    _tabManager->UnselectAllTabs();
    Qelm_UI_AbstractElement::Close();
    CurrentRoom::ShowRoom(true);
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
}

// While the close button is disabled, the back key can't close the store either.
bool UI_CatalogManager::OnAndroidBackButtonPressed() {
    if (!isOpen() || !_catalogs.front()->GetButtonClose().interactable()) return false;
    Close();
    return true;
}

// --- Tabs ---

void UI_CatalogManager::OnTabSelected(int index) {
    CloseCurrentCatalog();
    // std::exchange returns the old value, so the first selection is silent and later ones play
    // the sound.
    if (std::exchange(_flagFirstTabClicked, true))
        AudioManager::Instance().Play(AUDIO_CLIPS::TAB_SELECT);
    _currentCatalog = _catalogs[index];
    _currentCatalog->Open();
}

// Clearing the reference makes a second call harmless, as when a tab is selected after Close.
void UI_CatalogManager::CloseCurrentCatalog() {
    if (_currentCatalog) _currentCatalog->CloseFromTab();
    _currentCatalog = nullptr;
}
