/*
 * Turns friendship messages from the server into a card that slides in, rests and slides out.
 * ReceiveTrama picks the other person and the text, ShowNotification fills the card, and the
 * ShowAndClose coroutine times the movement. There is a single card, so a new notification
 * replaces the one on show and starts the timing again.
 */
#include "social/UI_FriendlistNotificationManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/bags/FriendlistFriendsBag.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "social/UI_AvatarSnapshot.h"

ENGINE_COMPONENT(UI_FriendlistNotificationManager);

void UI_FriendlistNotificationManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_txtName", _txtName)("_txtMsg", _txtMsg)("_avatarSnapshot", _avatarSnapshot);
    f("_cardTransform", _cardTransform)("distance", distance);
}

void UI_FriendlistNotificationManager::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(this,
                                        {"friendlistAddFriendReceived", "friendlistNewFriend"});
}

void UI_FriendlistNotificationManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* change = trama.As<IncomingFriendlistChange>();
    if (!change) return;
    const bool isNewFriend = trama.TramaID() == "friendlistNewFriend";
    // A change can name both sides. The first one who isn't the player is shown; if there is none,
    // no card appears.
    for (const auto& user : {change->userInformationSend, change->userInformationReceived}) {
        if (!user || IsPlayer(user->userId)) continue;
        return ShowNotification(*user, isNewFriend ? "generic.label.newFriend"
                                                   : "generic.label.requestReceived");
    }
}

void UI_FriendlistNotificationManager::ShowNotification(const FriendlistUserInformation& user,
                                                        std::string_view textKey) {
    Open();
    _txtName->SetPlainText(user.userName);
    Qelm_Language::SetTextByKey(*_txtMsg, textKey);
    _avatarSnapshot->SetAvatar(user);
    // Without this, the earlier routine would go on and close the new card too soon: it ends after
    // 3.5 seconds, so a card that came 2 seconds later would be gone after 1.5.
    StopRoutine(_waitAndCloseCoroutine);
    _waitAndCloseCoroutine = StartRoutine(ShowAndClose());
}

engine::Routine UI_FriendlistNotificationManager::ShowAndClose() {
    AudioManager::Instance().Play(AUDIO_CLIPS::FRIEND_NOTIFICATION);
    _cardTransform->SetAnchoredPosition({0, 0});
    SlideTo(distance, 0.7f);
    // SlideTo returns at once, so the wait covers the 0.7 seconds of sliding as well as the 2.5 at
    // rest.
    co_await engine::Seconds(0.7f + 2.5f);
    SlideTo(0, 0.25f);
    // Slightly longer than the 0.25 second slide, so that the card is back in place before it
    // closes.
    co_await engine::Seconds(0.3f);
    Close();
}

void UI_FriendlistNotificationManager::SlideTo(float x, float seconds) {
    // A slide still under way would pull the card towards its old target.
    engine::KillTweens(*_cardTransform);
    engine::SlideTo(*_cardTransform, {x, 0}, seconds);
}
