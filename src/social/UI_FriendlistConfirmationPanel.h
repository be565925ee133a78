/*
 * Declares a confirmation panel that serves two questions with the same widgets, told apart by a
 * stored kind.
 */
#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "social/Friendship.h"

class UI_AvatarSnapshot;

namespace engine {
class Button;
class Label;
} // namespace engine

// Asks before the player declines a request or ends a friendship.
class UI_FriendlistConfirmationPanel : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    enum class TYPE_CONFIRMATION_PANEL { DECLINE_REQUEST, DELETE_FRIEND };

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::FRIEND_CONFIRM_DELETION; }
    bool OnAndroidBackButtonPressed() override;

    void OpenDeclineRequest(const Friendship::User& user);
    void OpenDeleteFriend(const Friendship::User& user);

protected:
    void OnCreated() override;

private:
    // The common end of both openers; the kind and the texts are expected to be set before it.
    void OpenPanel(const Friendship::User& user);
    void OnClickRedButton();

    engine::Ref<UI_AvatarSnapshot> _avatarSnapshot;
    engine::Ref<engine::Label> _txtUserName, _txtMessage, _txtRedButton;
    engine::Ref<engine::Button> _btnRed, _btnClose;
    // The user the question is about, held from OpenPanel until the red button is pressed.
    Friendship::User _friendUserInformation;
    // Both openers overwrite this before the panel shows, so the initial value decides nothing for
    // them.
    TYPE_CONFIRMATION_PANEL _typeConfirmationPanel = TYPE_CONFIRMATION_PANEL::DECLINE_REQUEST;
};
