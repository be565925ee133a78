/*
 * Asks the server for a list of rooms and shows them as cards that share the height of the list.
 * SetSearchType stores the kind of room, Open sends the request through Search, and ReceiveTrama
 * stores the answer and has the cards built, which OnAddCard sizes. A search by name enters the
 * same path from OnKeyboardResult. The loader's visibility doubles as the state that isSearching()
 * reports.
 */
#include "startup/UI_ChooseAreaManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RectTransform.h"
#include "startup/ScreenTools.h"

ENGINE_COMPONENT(UI_ChooseAreaManager);

static constexpr int LongestName = 30;

static const char* TitleOf(RoomsSearchType typeSearch) {
    switch (typeSearch) {
    case RoomsSearchType::MINE:
        return "generic.label.myRooms";
    case RoomsSearchType::PUBLIC:
        return "generic.label.publicRooms";
    case RoomsSearchType::ALL:
        return "generic.label.allRooms";
    default:
        return "generic.label.neighbors";
    }
}

void UI_ChooseAreaManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_chooseAreaCardPool", _chooseAreaCardPool);
    f("_txtTitle", _txtTitle)("_txtNoRoomsFound", _txtNoRoomsFound);
    f("_btnClose", _btnClose)("_btnSearch", _btnSearch)("_loader", _loader)("_enterTextKeyboard",
                                                                            _enterTextKeyboard);
}

void UI_ChooseAreaManager::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(this, OutputChooseAreaGetMyRooms::Id);
    _enterTextKeyboard->OnKeyboardResult += {this, &UI_ChooseAreaManager::OnKeyboardResult};
    _btnClose->Clicked += {this, &UI_ChooseAreaManager::Close};
    _btnSearch->Clicked += {this, &UI_ChooseAreaManager::OnClickSearchByUser};
}

void UI_ChooseAreaManager::SetSearchType(RoomsSearchType typeSearch, std::string userName) {
    _typeSearch = typeSearch;
    _userName = std::move(userName);
}

void UI_ChooseAreaManager::Open() {
    Qelm_UI_AbstractUIElementWithScroll::Open();
    Qelm_Language::SetTextByKey(*_txtTitle, TitleOf(_typeSearch));
    _btnSearch->object().SetActive(_typeSearch != RoomsSearchType::MINE &&
                                   _typeSearch != RoomsSearchType::PUBLIC);
    Search(_typeSearch, _userName);
}

void UI_ChooseAreaManager::Search(RoomsSearchType typeSearch, const std::string& userName) {
    // This also makes isSearching() true, and ReceiveTrama accepts a failure only in that state.
    _loader->SetActive(true);
    _txtNoRoomsFound->object().SetActive(false);
    CleanViewportOfSnaphots();
    // Kept apart from _typeSearch, so that after a search by name the next opening asks for its
    // own kind of room again.
    _typeSearched = typeSearch;
    // The answer names no player: a second name has to wait for the first one's.
    _btnSearch->SetInteractable(typeSearch != RoomsSearchType::OF_USER);
    Qelm_Multiuser::Instance().Send(OutputChooseAreaGetMyRooms({typeSearch, userName}));
}

void UI_ChooseAreaManager::OnClickSearchByUser() {
    _enterTextKeyboard->OpenKeyboard(Text("label.findUserName"), LongestName);
}

void UI_ChooseAreaManager::OnKeyboardResult(EnterTextKeyboard::KEYBOARD_RESULT result,
                                            const std::string& text) {
    // If the player leaves the keyboard without sending, the present list stays as it is.
    if (result != EnterTextKeyboard::KEYBOARD_RESULT::SENT) return;
    Search(RoomsSearchType::OF_USER, text);
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_find_room_by_username");
}

// Of several answers the last one is shown. A failure ends only the search that it belongs to.
void UI_ChooseAreaManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* rooms = trama.As<IncomingChooseAreaGetRooms>();
    if (!rooms) return;
    const bool hasCome = rooms->state() == Qelm_TramaResult::OPERATION_SUCCEED;
    // If ALL was asked for and then OF_USER, a failure that names ALL is dropped here and the
    // loader stays on for the answer about the player.
    if (!hasCome && (!isSearching() || rooms->searchType != _typeSearched)) return;
    // Stored even while the chooser is closed; the widgets below are touched only when it is open.
    _listRooms = rooms->listRoomInformation;
    if (!isOpen()) return;
    _loader->SetActive(false);
    _btnSearch->SetInteractable(true);
    ResetPosition();
    ShowObjects();
    _txtNoRoomsFound->object().SetActive(_listRooms.empty());
}

void UI_ChooseAreaManager::MouseUpElement(const RoomInformation& room, Card&) {
    OnRoomSelected.Invoke(room);
}

// A few rooms would look lost in the list, so they share its whole height.
void UI_ChooseAreaManager::OnAddCard(Card& card) {
    // Each card takes one spacing with it, so one spacing is added to the place first. With a
    // height of 600, paddings of 10 and 10 and a spacing of 20, the place is 600; three cards get
    // 600 / 3 - 20 = 180 each, and 3 * 180 + 2 * 20 fills the 580 between the paddings. For twenty
    // cards the result is 10, which Fill raises to its minimum. The count comes from _listObjects,
    // so that list has to be complete before cards are added.
    const auto& column = *_content->GetComponent<engine::LinearLayout>();
    const float place = _content->parent()->GetComponent<engine::RectTransform>()->Height() -
                        column.padding().y - column.padding().w + column.spacing();
    card.Fill(place / static_cast<float>(_listObjects.size()) - column.spacing());
}
