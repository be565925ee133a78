/*
 * Puts one question about a friendship and acts on the reply. Each public opener records which
 * question it is, sets the message and the red button's label, then leaves it to OpenPanel to show
 * the user. The red button has no data of its own, so it takes the recorded kind and user to
 * choose between refusing a request and ending a friendship. The close button and the back key
 * only close the panel.
 */
#include "social/UI_FriendlistConfirmationPanel.h"

#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "social/UI_AvatarSnapshot.h"

ENGINE_COMPONENT(UI_FriendlistConfirmationPanel);

void UI_FriendlistConfirmationPanel::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_avatarSnapshot", _avatarSnapshot)("_txtUserName", _txtUserName);
    f("_txtMessage", _txtMessage)("_txtRedButton", _txtRedButton);
    f("_btnRed", _btnRed)("_btnClose", _btnClose);
}

void UI_FriendlistConfirmationPanel::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    _btnRed->Clicked += {this, &UI_FriendlistConfirmationPanel::OnClickRedButton};
    _btnClose->Clicked += {this, &UI_FriendlistConfirmationPanel::Close};
    using BackKey = Qelm_AndroidBackButtonManager;
    // The chat drawer subscribes at LAYER_2, so a back key pressed while both are open reaches
    // this panel first.
    BackKey::Instance().Suscribe(this, BackKey::LAYER_0);
}

void UI_FriendlistConfirmationPanel::OpenDeclineRequest(const Friendship::User& user) {
    _typeConfirmationPanel = TYPE_CONFIRMATION_PANEL::DECLINE_REQUEST;
    Qelm_Language::SetTextByKey(*_txtMessage, "generic.label.confirmDeclineFriendRequest");
    Qelm_Language::SetTextByKey(*_txtRedButton, "generic.label.decline");
    OpenPanel(user);
}

void UI_FriendlistConfirmationPanel::OpenDeleteFriend(const Friendship::User& user) {
    _typeConfirmationPanel = TYPE_CONFIRMATION_PANEL::DELETE_FRIEND;
    Qelm_Language::SetTextByKey(*_txtMessage, "generic.label.confirmDeleteFriend");
    Qelm_Language::SetTextByKey(*_txtRedButton, "generic.label.delete");
    OpenPanel(user);
}

void UI_FriendlistConfirmationPanel::OpenPanel(const Friendship::User& user) {
    Open();
    _friendUserInformation = user;
    _avatarSnapshot->SetAvatar(*user);
    _txtUserName->SetPlainText(user->userName);
}

void UI_FriendlistConfirmationPanel::OnClickRedButton() {
    // Kind and user are read after closing, so nothing that runs on Close may reset them.
    Close();
    switch (_typeConfirmationPanel) {
    case TYPE_CONFIRMATION_PANEL::DECLINE_REQUEST:
        return Friendship::Answer(_friendUserInformation, false);
    case TYPE_CONFIRMATION_PANEL::DELETE_FRIEND:
        return Friendship::End(_friendUserInformation);
    }
}

bool UI_FriendlistConfirmationPanel::OnAndroidBackButtonPressed() {
    // Read before Close, which would change the answer. A closed panel returns false, leaving the
    // key to others.
    const bool wasOpen = isOpen();
    if (wasOpen) Close();
    return wasOpen;
}
