/*
 * Searches for one player by name and shows the result as a list of one card or none. FindUser
 * clears the last result, locks the button and sends the request; ReceiveTrama unlocks it, keeps
 * the player in _friend and calls ShowObjects, which gets its data from GetListElements. When the
 * friendship with the player found changes, the same search is sent again.
 */
#include "social/UI_FindUserManager.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "engine/ui/Button.h"
#include "protocol/user/GetUserInformation.h"

ENGINE_COMPONENT(UI_FindUserManager);

void UI_FindUserManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_friendlistPool", _friendlistPool)("_loader", _loader)("_txtCentralMsg", _txtCentralMsg);
    f("_inputField", _inputField)("_btnFind", _btnFind);
}

void UI_FindUserManager::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(this, IncomingGetUserInformation::Id);
    Friendship::Suscribe({this, &UI_FindUserManager::OnFriendsChanged});
    _btnFind->Clicked += {this, &UI_FindUserManager::OnClickFind};
    _inputField->KeyboardChanged += {this, &UI_FindUserManager::OnKeyboardChanged};
}

void UI_FindUserManager::OnOpen() {
    Forget();
    _userNameToFind.clear();
    _inputField->SetText("");
    _inputField->SetPlaceholder(Qelm_Language::GetTextByKey("label.findUserName"));
    SetSearching(false);
}

void UI_FindUserManager::Forget() {
    _friend = nullptr;
    _txtCentralMsg->SetActive(false);
    CleanViewportOfSnaphots();
}

// The button also serves as the mark of a running search: OnKeyboardChanged reads it, so the Done
// key can't send a second request meanwhile.
void UI_FindUserManager::SetSearching(bool searching) {
    _btnFind->SetInteractable(!searching);
    _loader->SetActive(searching);
}

void UI_FindUserManager::OnKeyboardChanged(engine::KeyboardStatus status) {
    if (status == engine::KeyboardStatus::Done && _btnFind->interactable()) OnClickFind();
}

void UI_FindUserManager::FindUser(const std::string& userName) {
    if (userName.empty()) return;
    _userNameToFind = userName;
    // OnFriendsChanged passes _userNameToFind itself as `userName`. Forget must therefore leave
    // that string alone, or the request would go out with an empty name.
    Forget();
    SetSearching(true);
    Qelm_Multiuser::Instance().Send(OutputGetUserInformation({userName}));
}

void UI_FindUserManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* found = trama.As<IncomingGetUserInformation>();
    if (!found) return;
    SetSearching(false);
    const bool succeeded = found->state() == Qelm_TramaResult::OPERATION_SUCCEED;
    // A failed search and a successful one without a player both end as null, which brings up the
    // central message.
    _friend = succeeded ? found->friendUserInformation : nullptr;
    _txtCentralMsg->SetActive(!_friend);
    if (_friend) _friend->friendStatus = Friendship::With(_friend->userId);
    ShowObjects();
}

// Searches again, so that the card's buttons fit the new friendship.
void UI_FindUserManager::OnFriendsChanged(const Friendship::User& user) {
    if (isOpen() && _friend && _friend->userId == user->userId) FindUser(_userNameToFind);
}

std::vector<Friendship::User> UI_FindUserManager::GetListElements() {
    return _friend ? std::vector{_friend} : std::vector<Friendship::User>();
}
