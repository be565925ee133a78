/*
 * Shows the room's heart count and turns a tap into a message or a request to the server.
 * OnStarted subscribes, and OnCurrenRoomReady then supplies the first count and asks for the
 * player's own status. A visitor's tap does nothing until the room is ready and that status is
 * known. A tap changes neither count nor status: the answer arrives in ReceiveTrama, which updates
 * CurrentRoom, the label and _heartStatus.
 */
#include "rooms/hud/UI_ButtonHeart.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "engine/render/ParticleSystem.h"
#include "engine/ui/Label.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSceneManager.h"

ENGINE_COMPONENT(UI_ButtonHeart);

static constexpr float SecondsToScale = 0.5f;

static std::string NameOfRoom() {
    const RoomInformation* room = GameData::roomInformation();
    const bool isLoft = room && room->roomType == RoomInformation::Loft;
    return Qelm_Language::GetTextByKey(isLoft ? "label.roomType.loft" : "label.roomType.room");
}

// The texts for 0, 1 and more hearts have separate keys, so 1 gets the singular. Each is given the
// count first and the room's name second.
static std::string TextOfOwnRoom(int hearts) {
    const char* key = hearts == 0   ? "heartPanel.label.noNeighborLoveYourRoom"
                      : hearts == 1 ? "heartPanel.label.neighborLoveYourRoom"
                                    : "heartPanel.label.neighborsLoveYourRoom";
    return Qelm_Format(Qelm_Language::GetTextByKey(key), {std::to_string(hearts), NameOfRoom()});
}

void UI_ButtonHeart::Fields(engine::FieldList& f) {
    f("_txtAmountHearts", _txtAmountHearts).Optional("_heartExplosion", _heartExplosion);
}

void UI_ButtonHeart::OnStarted() {
    UI_RoomButton::OnStarted();
    _originalScale = object().localScale();
    RoomSceneManager::OnCurrenRoomReadyBefore += {this, &UI_ButtonHeart::OnCurrenRoomReady};
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingRoomHeartModify::Id, IncomingRoomHeartMyStatus::Id});
    Qelm_UI_AbstractElement::SuscribeCloseUIElement({this, &UI_ButtonHeart::OnMessageClosed},
                                                    UI_ElementType::MSG_PANEL);
}

void UI_ButtonHeart::OnCurrenRoomReady() {
    // One notice is enough: staying subscribed would send the status request again each time a
    // room became ready.
    RoomSceneManager::OnCurrenRoomReadyBefore -= {this, &UI_ButtonHeart::OnCurrenRoomReady};
    UpdateTextHeartsInRoom(CurrentRoom::Instance()->roomHearts);
    _ready = true;
    // Outside, the button hides and the request below is not sent.
    if (CurrentRoom::IsOutside()) return Hide();
    Qelm_Multiuser::Instance().Send(OutputRoomHeartMyStatus());
}

void UI_ButtonHeart::OpenHeartPanel() {
    if (!_ready || _isOnTutorialStatus) return;
    const CurrentRoom& room = *CurrentRoom::Instance();
    // This comes before the check for LOADING because the owner's message needs only the count,
    // not the status.
    if (room.IsMyRoom())
        return ShowMessage("heartPanel.label.great", TextOfOwnRoom(room.roomHearts));

    if (_heartStatus == HEART_STATUS::LOADING) return;
    const auto refuse = [this](std::string_view key) {
        ShowMessage("generic.label.ok", Qelm_Language::GetTextByKey(key));
    };
    // Having no hearts left is checked first, so a player who also gave this room one earlier is
    // told about the empty supply.
    if (GameData::userInformation().heartsAvailable <= 0)
        return refuse("heartPanel.label.noHeartsAvailable");
    if (_heartStatus == HEART_STATUS::HAS_MY_HEART)
        return refuse("heartPanel.label.alreadyLoveThisRoom");
    Qelm_Multiuser::Instance().Send(OutputRoomHeartModify({.flagIncreaseRoomHearts = true}));
    // Listeners learn that the request was sent, not that the server accepted it.
    OnSendHeart.Invoke();
}

void UI_ButtonHeart::ShowMessage(std::string_view buttonKey, std::string text) {
    UI_MsgPanelManager::SetCloseTextButtonType(
        Qelm_Language::GetTextByKey(buttonKey), std::move(text),
        UI_MsgPanelManager::AnchorPanel::UPPER_RIGHT, false, {});
    UI_SystemManager::Instance().ShowMessage();
    _isPopUpOpen = true;
}

void UI_ButtonHeart::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    // A failed answer leaves the count and the status as they were.
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    if (const auto* hearts = trama.As<IncomingRoomHeartModify>()) {
        ReceiveHearts(*hearts);
    } else if (const auto* status = trama.As<IncomingRoomHeartMyStatus>()) {
        // Answers about other users are ignored. The cast keeps the server's number, so the order
        // of HEART_STATUS is part of the protocol: 1 becomes NO_HEART_SENT and 2 becomes
        // HAS_MY_HEART.
        if (IsPlayer(status->userId))
            _heartStatus = static_cast<HEART_STATUS>(status->roomHeartsStatus);
    }
}

void UI_ButtonHeart::ReceiveHearts(const RoomHearts& hearts) {
    // The room's count is stored whether or not the button is active. The old count is kept as the
    // number from which Rise starts.
    const int before = std::exchange(CurrentRoom::Instance()->roomHearts, hearts.roomHearts);
    StopRoutine(_rising); // it would end at a number that is out of date
    // A stopped rise may leave the button enlarged or still growing. The tween has to end before
    // the scale is put back, or it would go on changing it.
    _scaling.Kill();
    object().SetLocalScale(_originalScale);
    // Only a gain on an active button is animated. A heart taken back, or a change while the
    // button is off, shows its number at once.
    if (hearts.flagIncreaseRoomHearts && object().isActive()) {
        _rising = StartRoutine(Rise(before, hearts.roomHearts));
    } else {
        UpdateTextHeartsInRoom(hearts.roomHearts);
    }
    if (IsPlayer(hearts.userId)) {
        _heartStatus = hearts.flagIncreaseRoomHearts ? HEART_STATUS::HAS_MY_HEART
                                                     : HEART_STATUS::NO_HEART_SENT;
    }
}

// The old number stays while the button grows for 0.5 s. Measured from the start of the growth,
// the burst comes at about 0.6 s, the new number at 1.1 s and the shrinking at 1.3 s.
engine::Routine UI_ButtonHeart::Rise(int from, int to) {
    AudioManager::Instance().Play(AUDIO_CLIPS::TASK_SWAP_IN);
    UpdateTextHeartsInRoom(from);
    co_await engine::EndOfFrame();
    ScaleTo(1.3f);
    co_await engine::Seconds(SecondsToScale + 0.1f);
    if (_heartExplosion) _heartExplosion->Play();
    co_await engine::Seconds(0.5f);
    UpdateTextHeartsInRoom(to);
    AudioManager::Instance().Play(AUDIO_CLIPS::AVATAR_OPEN);
    co_await engine::Seconds(0.2f);
    ScaleTo(1);
}

void UI_ButtonHeart::UpdateTextHeartsInRoom(int roomHearts) {
    _txtAmountHearts->SetText(std::to_string(roomHearts));
}

void UI_ButtonHeart::ScaleTo(float factor) {
    _scaling.Kill();
    // The factor applies to the scale kept in OnStarted, not to the present one, so repeated calls
    // do not add up: 1.3 and then 1 ends at the original size.
    _scaling = engine::ScaleTo(object(), _originalScale * factor, SecondsToScale);
    _scaling.SetEase(engine::Ease::OutBack);
}

void UI_ButtonHeart::ShowTutorialStatus(bool scaleFlag) {
    Activate();
    _isOnTutorialStatus = true;
    // Only the label shows 0; CurrentRoom keeps the real count.
    UpdateTextHeartsInRoom(0);
    if (scaleFlag) ScaleTo(1.3f);
}

void UI_ButtonHeart::HideTutorialStatus() {
    Deactivate();
    ScaleTo(1);
    _isOnTutorialStatus = false;
    // Hearts that arrived during the guided scene are included, since ReceiveHearts wrote them to
    // CurrentRoom.
    UpdateTextHeartsInRoom(CurrentRoom::Instance()->roomHearts);
}
