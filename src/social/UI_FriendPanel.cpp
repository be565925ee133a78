/*
 * Runs the pop-up about another player as a small set of views: the main menu, the question before
 * a report, and a message after a request or report. Each view starts from HideButtons and then
 * turns on what it needs. OnOpen copies the player's data into _userInformation, on which the
 * button actions and the filter for server messages depend. A friend request also starts the
 * routine _flight, which closes the panel by itself, so opening and closing both stop it first.
 */
#include "social/UI_FriendPanel.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "protocol/gameRoom/GameRoom.h"
#include "protocol/room/RoomUsers.h"
#include "protocol/trading/Trading.h"
#include "protocol/user/Reports.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "social/Friendship.h"
#include "social/UI_AvatarSnapshot.h"

ENGINE_COMPONENT(UI_FriendPanel);

using engine::Vec3;

void UI_FriendPanel::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_avatarSnapshot", _avatarSnapshot)("_txtName", _txtName)("_txtLevel", _txtLevel);
    f("_txtFriendStatus", _txtFriendStatus)("_txtMessageReport", _txtMessageReport);
    f("_btnClose", _btnClose)("_btnAddFriend", _btnAddFriend)("_btnReport", _btnReport);
    f("_btnTrade", _btnTrade)("_btnAcceptReport", _btnAcceptReport);
    f("_btnDenyReport", _btnDenyReport)("_popUp", _popUp);
    f("_friendStatusContainer", _friendStatusContainer);
    f("_friendStatusIconOk", _friendStatusIconOk)("_friendIcon", _friendIcon);
    f("_sprTradeEnable", _sprTradeEnable)("_sprTradeDisable", _sprTradeDisable);
}

void UI_FriendPanel::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingUserLeaveRoom::Id, IncomingAskForNewTrade::Id,
               IncomingTradingsChangeUserFlagForTrading::Id, IncomingGameRoomSafeTiles::Id});
    using BackKey = Qelm_AndroidBackButtonManager;
    BackKey::Instance().Suscribe(this, BackKey::LAYER_0);
    // The report button is active in the main menu alone, so it tells which view is up. Without
    // this test, a change of friendship would bring the add button back over a message or the
    // report question.
    Friendship::Suscribe({this, [this](const Friendship::User&) {
                              const bool isMainMenu = _btnReport->object().isActive();
                              if (isMainMenu) CheckFriendStatus();
                          }});

    _btnClose->Clicked += {this, &UI_FriendPanel::Close};
    _btnAddFriend->Clicked += {this, &UI_FriendPanel::AddFriend};
    _btnReport->Clicked += {this, &UI_FriendPanel::ShowReportMenu};
    _btnAcceptReport->Clicked += {this, &UI_FriendPanel::ReportUser};
    _btnDenyReport->Clicked += {this, &UI_FriendPanel::ShowMainMenu};
    _btnTrade->Clicked += {this, &UI_FriendPanel::SendTradeRequest};
}

void UI_FriendPanel::OnOpen() {
    // A flight left from the last opening would otherwise go on and close the panel for the new
    // player.
    StopRoutine(_flight);
    // The pointer form of any_cast gives null instead of throwing when the parameters hold
    // something else. The panel then opens with default data, and the actions that need a player
    // do nothing or close it.
    const auto* user = std::any_cast<UserInformation>(&objectParameters());
    _userInformation = user ? std::optional(*user) : std::nullopt;
    const UserInformation shown = user ? *user : UserInformation();
    _txtName->SetPlainText(shown.userName);
    _txtLevel->SetText(std::to_string(shown.level));
    _avatarSnapshot->SetAvatar(shown);

    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    // Ends tweens still running on the pop-up, so that they don't work against the new opening
    // animation.
    engine::KillTweens(*_popUp);
    engine::PopUp(*_popUp);
    ShowMainMenu();
}

void UI_FriendPanel::Close() {
    StopRoutine(_flight);
    Qelm_UI_AbstractElement::Close();
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
}

void UI_FriendPanel::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (!isOpen()) return;
    const auto isShown = [this](const std::string& userId) {
        return _userInformation && _userInformation->userId == userId;
    };
    // Safe tiles and a new trade close the panel whoever is shown; a user who leaves closes it
    // only if he is the one shown.
    if (trama.As<IncomingGameRoomSafeTiles>()) return Close(); // the panel hides the game's floor
    const auto* left = trama.As<IncomingUserLeaveRoom>();
    if (trama.As<IncomingAskForNewTrade>() || (left && isShown(left->idUser))) return Close();
    const auto* trading = trama.As<IncomingTradingsChangeUserFlagForTrading>();
    if (!trading || !isShown(trading->userId)) return;
    // Stored as well as shown, because ShowMainMenu reads it again when the player comes back from
    // the report question. isShown has already made sure that _userInformation holds a value.
    _userInformation->disableTrades = trading->disableTrades;
    UpdateTradeStatus(!trading->disableTrades);
}

bool UI_FriendPanel::OnAndroidBackButtonPressed() {
    // Read before Close, which changes it. The result is true only if this press closed the panel.
    const bool wasOpen = isOpen();
    if (wasOpen) Close();
    return wasOpen;
}

// --- What it shows ---

void UI_FriendPanel::HideButtons() {
    // The close button isn't in this list, so the panel can be closed from every view.
    for (const auto& button :
         {_btnAddFriend, _btnReport, _btnTrade, _btnAcceptReport, _btnDenyReport}) {
        button->object().SetActive(false);
    }
    _txtMessageReport->object().SetActive(false);
    _friendStatusContainer->SetActive(false);
    _friendIcon->SetActive(false);
}

void UI_FriendPanel::ShowMainMenu() {
    HideButtons();
    _btnReport->object().SetActive(true);
    _btnTrade->object().SetActive(true);
    UpdateTradeStatus(_userInformation && !_userInformation->disableTrades);
    CheckFriendStatus();
}

void UI_FriendPanel::CheckFriendStatus() {
    using Status = Friendship::Status;
    // Without a player the status is NOT_FRIEND, so the add button shows, and a press on it just
    // closes the panel.
    const Status status =
        _userInformation ? Friendship::With(_userInformation->userId) : Status::NOT_FRIEND;
    const bool isFriend = status == Status::FRIEND;
    _btnAddFriend->object().SetActive(status == Status::NOT_FRIEND);
    _friendStatusContainer->SetActive(status != Status::NOT_FRIEND);
    _friendStatusIconOk->SetActive(isFriend);
    // A request counts as pending whether the player sent it or received it. The text is also set
    // for NOT_FRIEND, where its container is hidden.
    Qelm_Language::SetTextByKey(*_txtFriendStatus, isFriend ? "generic.label.alreadyFriends"
                                                            : "generic.label.pendingRequest");
}

void UI_FriendPanel::UpdateTradeStatus(bool isTrading) {
    _btnTrade->SetInteractable(isTrading);
    _sprTradeEnable->SetActive(isTrading);
    _sprTradeDisable->SetActive(!isTrading);
}

void UI_FriendPanel::ShowMessage(std::string_view textKey) {
    HideButtons();
    _txtMessageReport->object().SetActive(true);
    Qelm_Language::SetTextByKey(*_txtMessageReport, textKey);
}

// --- What the player can do ---

void UI_FriendPanel::AddFriend() {
    if (!_userInformation) return Close();
    // The message comes before Ask: it hides the report button, so the friendship listener leaves
    // this view alone if the request changes the status.
    ShowMessage("generic.label.requestSent");
    _flight = StartRoutine(FlyToFriends());
    Friendship::Ask(std::make_shared<FriendlistUserInformation>(*_userInformation));
}

// An icon flies to the button behind which the player finds his friends. Then the pop-up closes.
engine::Routine UI_FriendPanel::FlyToFriends() {
    _friendIcon->SetActive(true);
    co_await engine::Seconds(0.5f);

    const CurrentRoom* room = CurrentRoom::Instance();
    // Null outside a room. Without a target or the reward element the animation is left out, but
    // the rest of the routine still runs and closes the panel.
    engine::SceneObject* friends = room ? room->GetRoomUIReferences()->openChatContainer : nullptr;
    auto* rewards = dynamic_cast<UI_AnimationRewardManager*>(
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::ANIMATION_REWARD));
    if (friends && rewards) {
        constexpr int Friends = 9;
        const auto& icon = *_friendIcon->GetComponent<engine::RectTransform>();
        // The reset comes first, so that it can't undo the fade and scale set after it.
        rewards->ResetValues();
        rewards->finalFade = 0.6f;
        rewards->finalScale = 0.7f;
        rewards->StartAnimation(
            Friends, *friends,
            {{.itemName = "UI_OpenChatIcon", .sourcePosition = icon.ScreenPosition()}},
            {.maxAmount = 100, .soundDelay = 0.2f, .originScale = Vec3(0.52f), .time = 1.5f});
    }
    // The icon stays for five more frames once the animation has been started from its position,
    // and is then hidden.
    for (int frame = 0; frame < 5; ++frame) {
        co_await engine::EndOfFrame();
    }
    _friendIcon->SetActive(false);
    co_await engine::Seconds(0.5f);
    // Reached a little over one second after the start: two waits of half a second and the five
    // frames. Close isn't called here, as it would stop _flight, the very routine that is running,
    // and play the click.
    CloseFade(0.5f);
}

void UI_FriendPanel::ShowReportMenu() {
    ShowMessage("generic.label.confirmReport");
    // Turned on after ShowMessage, which hides both buttons along with the others.
    _btnAcceptReport->object().SetActive(true);
    _btnDenyReport->object().SetActive(true);
}

void UI_FriendPanel::ReportUser() {
    if (!_userInformation) return;
    // This also hides the accept button, so one confirmation can't send two reports.
    ShowMessage("generic.label.reportSent");
    const UserInformation& me = GameData::userInformation();
    Qelm_Multiuser::Instance().Send(
        OutputReportUser({.idUser = me.userId,
                          .userName = me.userName,
                          .idUserToReport = _userInformation->userId,
                          .userNameToReport = _userInformation->userName}));
}

void UI_FriendPanel::SendTradeRequest() {
    if (!_userInformation) return;
    // The button stays hidden until ShowMainMenu runs again, which keeps repeated presses from
    // sending more requests.
    _btnTrade->object().SetActive(false);
    Qelm_Multiuser::Instance().Send(OutputAskForNewTrade({_userInformation->userId}));
}
