/*
 * Fills the card of one player, with his portrait, his status text and a background chosen by
 * friendship, and links its buttons to the actions. The links are made once in OnCreated, while
 * SetUpCard runs for each player the card shows, so the actions ask itemData() for the player at
 * the moment of the click. Asking, taking back and accepting act at once; declining and deleting
 * go through the confirmation panel. The Go button leads to the room the player is in.
 */
#include "social/UI_FriendlistCardController.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/GameData.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSceneManager.h"
#include "social/UI_AvatarSnapshot.h"
#include "social/UI_FriendlistConfirmationPanel.h"

#include <chrono>
#include <cstdio>

ENGINE_COMPONENT(UI_FriendlistCardController);
ENGINE_COMPONENT(UI_FriendlistCardPool);

using Status = Friendship::Status;

void UI_FriendlistCardController::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractCardController::Fields(f);
    f("_txtUserName", _txtUserName)("_txtUserStatus", _txtUserStatus);
    f("_avatarSnapshot", _avatarSnapshot);
    f("_cardBlue", _cardBlue)("_cardGreen", _cardGreen);
    f("_cardOrange", _cardOrange)("_cardGray", _cardGray);
    f("_btnGo", _btnGo)("_btnDelete", _btnDelete)("_btnCancel", _btnCancel);
    f("_btnAccept", _btnAccept)("_btnDecline", _btnDecline)("_btnAddFriend", _btnAddFriend);
    f("_friendlistConfirmationPanel", _friendlistConfirmationPanel);
}

void UI_FriendlistCardController::OnCreated() {
    Qelm_UI_AbstractCardController::OnCreated();
    const auto on = [this](const engine::Ref<engine::Button>& button, auto action) {
        // The action gets its own User, made from the data at the click, so it doesn't depend on
        // what the card holds once the action has begun.
        button->Clicked += {this, [this, action] { action(Friendship::User(itemData())); }};
    };
    on(_btnAddFriend, Friendship::Ask);
    on(_btnCancel, Friendship::TakeBack);
    on(_btnAccept, [](const auto& user) { Friendship::Answer(user, true); });
    on(_btnDecline,
       [this](const auto& user) { _friendlistConfirmationPanel->OpenDeclineRequest(user); });
    on(_btnDelete,
       [this](const auto& user) { _friendlistConfirmationPanel->OpenDeleteFriend(user); });
    _btnGo->Clicked += {this, &UI_FriendlistCardController::OnClickGo};
}

void UI_FriendlistCardController::SetUpCard(const Friendship::User& user, CardCallback callback) {
    Qelm_UI_AbstractCardController::SetUpCard(user, std::move(callback));
    const Status status = user->friendStatus;
    // The four backgrounds exclude one another, and each is set on every call, as a reused card
    // may still show the one of its last player.
    _cardBlue->SetActive(status == Status::FRIEND);
    _cardGreen->SetActive(status == Status::SEND);
    _cardOrange->SetActive(status == Status::RECEIVE);
    _cardGray->SetActive(status == Status::NOT_FRIEND);

    _txtUserName->SetPlainText(user->userName);
    _avatarSnapshot->SetAvatar(*user);
    ShowStatus(*user);
    // The player can turn up on a card himself, and then there is nobody to ask.
    _btnAddFriend->object().SetActive(!IsPlayer(user->userId));
}

void UI_FriendlistCardController::OnReturnToPool() {
    _avatarSnapshot->Cancel();
}

// --- Where he is ---

static std::string PlaceOf(const FriendlistUserInformation& user) {
    // Three cases: offline gives the last login, online without a room gives a fixed text, and
    // otherwise the name of the room is shown.
    if (!user.userOnline) {
        return Qelm_Language::GetTextByKey("generic.label.lastLogin") + " " +
               UI_FriendlistCardController::GetLastLogin(user.timeLastLogin());
    }
    if (!user.roomInformation) return Qelm_Language::GetTextByKey("generic.label.zaredoZaded");
    return TypeScene::GetRoomName(user.roomInformation->roomName, user.roomInformation->typeScene);
}

// Whether the friend is in a room other than the player's.
static bool CanGoTo(const FriendlistUserInformation& user) {
    if (!user.userOnline || !user.roomInformation) return false;
    const RoomInformation* here = GameData::roomInformation();
    // Rooms are compared by instance, so a friend in another instance of the same room can still
    // be visited. If the player has no room himself, any room will do.
    return !here || here->roomIdInstance != user.roomInformation->roomIdInstance;
}

void UI_FriendlistCardController::ShowStatus(const FriendlistUserInformation& user) {
    const bool isAsked = user.friendStatus == Status::SEND;
    const bool isAsking = user.friendStatus == Status::RECEIVE;
    // An open request takes precedence over the place, so the last login of someone who has asked
    // or been asked isn't shown.
    _txtUserStatus->SetPlainText(isAsked ? Qelm_Language::GetTextByKey("generic.label.requestSent")
                                 : isAsking
                                     ? Qelm_Language::GetTextByKey("generic.label.requestReceived")
                                     : PlaceOf(user));
    // Only a last login is dimmed; the text of a request keeps its full strength even if the user
    // is offline.
    const bool isAway = !isAsked && !isAsking && !user.userOnline;
    Qelm_Utils::SetAlphaImage(_txtUserStatus->object(), isAway ? 0.3f : 1);
    _btnGo->SetInteractable(CanGoTo(user));
}

std::string UI_FriendlistCardController::GetLastLogin(std::int64_t milliseconds) {
    using namespace std::chrono;
    // Counted from the start of 1970 in UTC and rounded down to the minute. 1700000000000 becomes
    // 2023-11-14 22:13, and `minute` is 1333, which gives 22 and 13 below.
    const sys_time<minutes> time(floor<minutes>(std::chrono::milliseconds(milliseconds)));
    const auto midnight = floor<days>(time);
    const year_month_day date(midnight);
    const auto y = static_cast<int>(date.year());
    const auto m = static_cast<unsigned>(date.month());
    const auto d = static_cast<unsigned>(date.day());
    const auto minute = static_cast<int>((time - midnight).count());

    const std::string& language = Qelm_Language::GetCurrentLanguage();
    char text[64];
    // That day reads 11/14/2023 in EN and FIL, 2023-11-14 in SV, 14.11.2023 in DE and 14/11/2023
    // in the other languages. The first form has no leading zeros.
    if (language == "EN" || language == "FIL") {
        std::snprintf(text, sizeof text, "%u/%u/%d", m, d, y);
    } else if (language == "SV") {
        std::snprintf(text, sizeof text, "%d-%02u-%02u", y, m, d);
    } else {
        std::snprintf(text, sizeof text, language == "DE" ? "%02u.%02u.%d" : "%02u/%02u/%d", d, m,
                      y);
    }
    // The no-break space keeps date and time on one line.
    return std::string(text) + "\u00A0" + Qelm_Utils::GetNumberWithZero(minute / 60) + ":" +
           Qelm_Utils::GetNumberWithZero(minute % 60);
}

void UI_FriendlistCardController::OnClickGo() {
    const CurrentRoom* room = CurrentRoom::Instance();
    const auto& place = itemData()->roomInformation;
    // Both are tested at the click, since the button's state dates from the last SetUpCard and
    // CanGoTo doesn't ask for a CurrentRoom.
    if (!room || !place) return;
    const RoomInformation target = *place; // a copy: the card may be gone once the player leaves
    room->GetRoomSceneManager()->TryGoToSpecificRoom(target);
}
