#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "social/Friendship.h"

class UI_AvatarSnapshot;
class UI_FriendlistConfirmationPanel;

namespace engine {
class Button;
class Label;
} // namespace engine

// A player in the friend list, or one that was found: where he is, and what can be done about the
// friendship. Each status has a background of its own in the XML, with the buttons that fit it.
class UI_FriendlistCardController : public Qelm_UI_AbstractCardController<Friendship::User> {
public:
    void Fields(engine::FieldList& f) override;

    void SetUpCard(const Friendship::User& user, CardCallback callback) override;
    void OnReturnToPool() override;

    // Formats milliseconds since 1970, UTC, as a date and a time.
    static std::string GetLastLogin(std::int64_t milliseconds);

protected:
    void OnCreated() override;

private:
    void ShowStatus(const FriendlistUserInformation& user);
    void OnClickGo();

    engine::Ref<engine::Label> _txtUserName, _txtUserStatus;
    engine::Ref<UI_AvatarSnapshot> _avatarSnapshot;
    engine::Ref<engine::SceneObject> _cardBlue, _cardGreen, _cardOrange, _cardGray;
    engine::Ref<engine::Button> _btnGo, _btnDelete, _btnCancel, _btnAccept, _btnDecline,
        _btnAddFriend;
    engine::Ref<UI_FriendlistConfirmationPanel> _friendlistConfirmationPanel;
};

struct UI_FriendlistCardPool : Qelm_GenericObjectPool<UI_FriendlistCardController> {
    UI_FriendlistCardPool() : Qelm_GenericObjectPool(15) {}
};
