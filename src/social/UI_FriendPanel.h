#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/players/UserInformation.h"

#include <optional>

class UI_AvatarSnapshot;

namespace engine {
class Button;
class Label;
} // namespace engine

// Shows another player in the room, with buttons to ask for friendship, offer a trade or report. It
// is opened with his UserInformation, and closes when he leaves or when a trade comes up.
class UI_FriendPanel : public Qelm_UI_AbstractElement,
                       public IReceiveTrama,
                       public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::FRIEND_PANEL; }
    bool ForceClose() const override { return true; }

    void Close() override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnCreated() override;
    void OnOpen() override;

private:
    void ShowMainMenu();
    void CheckFriendStatus();
    void UpdateTradeStatus(bool isTrading);
    void HideButtons();
    void ShowMessage(std::string_view textKey);

    void AddFriend();
    engine::Routine FlyToFriends();
    void ShowReportMenu();
    void ReportUser();
    void SendTradeRequest();

    using Object = engine::Ref<engine::SceneObject>;

    engine::Ref<UI_AvatarSnapshot> _avatarSnapshot;
    engine::Ref<engine::Label> _txtName, _txtLevel, _txtFriendStatus, _txtMessageReport;
    engine::Ref<engine::Button> _btnClose, _btnAddFriend, _btnReport, _btnTrade, _btnAcceptReport,
        _btnDenyReport;
    Object _popUp, _friendStatusContainer, _friendStatusIconOk, _friendIcon;
    Object _sprTradeEnable, _sprTradeDisable;

    std::optional<UserInformation> _userInformation; // none: the panel was opened without a player
    engine::RoutineHandle _flight;
};
