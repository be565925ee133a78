/*
 * Connects the bar's icons to three fans, a trade panel and a keyboard, and turns what they report
 * into messages to the server. OnCreated makes all the connections. An icon press goes through
 * Switch, which opens or closes a fan; the fan's Chosen event then leads to one of the Send
 * methods. Typed text takes another path: OnKeyboardResult lets Judge sort it and sends it only if
 * it passes the word filter. The room's canUse signal and the player's trade setting change the
 * icons from outside.
 */
#include "social/UI_AvatarManager.h"

#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_AdminPanel.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "avatars/AvatarsManager.h"
#include "business/RemoteConfigManager.h"
#include "data/GameData.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "protocol/SmartfoxManager.h"
#include "protocol/avatar/Actions.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "social/UI_AvatarAnimationManager.h"
#include "social/UI_AvatarSnapshot.h"
#include "social/UI_TradeStatusPanel.h"

#include <array>

ENGINE_COMPONENT(UI_AvatarManager);

using KeyboardResult = EnterTextKeyboard::KEYBOARD_RESULT;

static const std::string& MyId() {
    return GameData::userInformation().userId;
}

void UI_AvatarManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_avatarAnimationManager", _avatarAnimationManager);
    f("_avatarEmojisManager", _avatarEmojisManager)("_avatarChatManager", _avatarChatManager);
    f("_iconAnimations", _iconAnimations)("_iconEmoji", _iconEmoji)("_iconChat", _iconChat);
    f("_iconTrade", _iconTrade)("_btnOpenChat", _btnOpenChat)("_btnAvatar", _btnAvatar);
    f("_sprTradeEnable", _sprTradeEnable)("_sprTradeDisable", _sprTradeDisable);
    f("_avatarSnapshot", _avatarSnapshot)("_txtName", _txtName);
    f("_tradeStatusPanel", _tradeStatusPanel)("_enterTextKeyboard", _enterTextKeyboard);
}

void UI_AvatarManager::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    // Built before the keyboard is connected, because Judge uses the filter without checking that
    // it exists.
    _wordFilter.emplace(RemoteConfigManager::Instance().GetData("wordFilter"));
    SmartfoxManager::OnStatisticUpdate += {this, &UI_AvatarManager::OnStatisticUpdate};
    // There may be no current room, and then nothing but OnOpen and direct calls switches the
    // icons.
    if (CurrentRoom* room = CurrentRoom::Instance())
        room->GetRoomUIReferences()->canUse.Changed += {this, &UI_AvatarManager::OnRoomUI};
    _enterTextKeyboard->OnKeyboardResult += {this, &UI_AvatarManager::OnKeyboardResult};

    _iconAnimations->Clicked += {this, &UI_AvatarManager::OnPressAnimationIcon};
    _iconEmoji->Clicked += {this, &UI_AvatarManager::OnPressEmojiIcon};
    _iconChat->Clicked += {this, &UI_AvatarManager::OnPressChatIcon};
    _iconTrade->Clicked += {this, &UI_AvatarManager::OnClickTradeButton};
    _btnOpenChat->Clicked += {this, &UI_AvatarManager::OnPressChatIconOpenChat};
    _btnAvatar->Clicked += {this, &UI_AvatarManager::AlignCameraWithAvatar};

    _avatarAnimationManager->Chosen += {this, &UI_AvatarManager::SendAvatarAnimation};
    _avatarEmojisManager->Chosen += {this, &UI_AvatarManager::SendAvatarEmoji};
    _avatarChatManager->Chosen += {this, &UI_AvatarManager::SendAvatarChatMsg};
    using BackKey = Qelm_AndroidBackButtonManager;
    // LAYER_3: panels that open over this bar are offered the back key first.
    BackKey::Instance().Suscribe(this, BackKey::LAYER_3);
}

void UI_AvatarManager::OnRoomUI(bool active) {
    // Both steps are needed when the room's UI is blocked: DisableIcons only greys the icons and
    // hides the trade panel, so a fan that is open would stay open and usable.
    if (active) return EnableIcons();
    CloseIcons();
    DisableIcons();
}

void UI_AvatarManager::OnOpen() {
    _tradeStatusPanel->Hide();
    UpdateTradeIcon();
    EnableIcons();
    // The player's entry among the room's avatars is preferred. Without a room, an avatars manager
    // or an entry for this player, the data in GameData is shown instead.
    const CurrentRoom* room = CurrentRoom::Instance();
    const AvatarsManager* avatars = room ? room->avatarsManager() : nullptr;
    const auto* me = avatars ? avatars->GetAvatarUserInformation(MyId()) : nullptr;
    SetAvatar(me ? *me : GameData::userInformation());
}

void UI_AvatarManager::Close() {
    // The fans are closed first, so that the bar doesn't open next time with a fan still marked as
    // open.
    CloseIcons();
    Qelm_UI_AbstractElement::Close();
}

bool UI_AvatarManager::OnAndroidBackButtonPressed() {
    // Must be read before CloseIcons, which resets all four states. The result tells the caller
    // whether the key press closed something here.
    const bool wasOpen = _avatarAnimationManager->IsOpen() || _avatarEmojisManager->IsOpen() ||
                         _avatarChatManager->IsOpen() || _tradeStatusPanel->object().isActive();
    CloseIcons();
    return wasOpen;
}

void UI_AvatarManager::SetAvatar(const UserInformation& user) {
    _txtName->SetPlainText(user.userName);
    _avatarSnapshot->SetAvatar(user);
}

void UI_AvatarManager::RecreateSnapshot() {
    _avatarSnapshot->RecreateSnapshot();
}

void UI_AvatarManager::AlignCameraWithAvatar() {
    if (CurrentRoom* room = CurrentRoom::Instance()) room->AlignCameraWithAvatar();
}

// --- Icons and fans ---

void UI_AvatarManager::SetIconsInteractable(bool interactable) {
    // The chat and avatar buttons are not in this list, so they keep their state when the icons
    // are disabled.
    for (const auto& icon : {_iconAnimations, _iconEmoji, _iconChat, _iconTrade}) {
        icon->SetInteractable(interactable);
    }
}

void UI_AvatarManager::DisableIcons() {
    SetIconsInteractable(false);
    _tradeStatusPanel->Hide();
}

void UI_AvatarManager::CloseIcons() {
    for (const Fan& fan : {_avatarAnimationManager, _avatarEmojisManager, _avatarChatManager}) {
        fan->CloseIfOpen();
    }
    _tradeStatusPanel->Hide();
}

// Only one fan is open at a time.
void UI_AvatarManager::Switch(const Fan& pressed, engine::Event<>& opened,
                              engine::Event<>& closed) {
    // The trade panel goes away on every press of a fan's icon, also when the press closes the
    // fan.
    _tradeStatusPanel->Hide();
    // Toggles first, so that IsOpen below gives the new state and picks the matching event. The
    // other fans are closed without raising their own closed events: if the emoji are open and the
    // moves are pressed, only OnOpenAnimations is raised.
    pressed->OnSwitchButtonsAnimation();
    for (const Fan& fan : {_avatarAnimationManager, _avatarEmojisManager, _avatarChatManager}) {
        if (fan.get() != pressed.get()) fan->CloseIfOpen();
    }
    (pressed->IsOpen() ? opened : closed).Invoke();
}

void UI_AvatarManager::OnPressAnimationIcon() {
    Switch(_avatarAnimationManager, OnOpenAnimations, OnCloseAnimations);
}

void UI_AvatarManager::OnPressEmojiIcon() {
    Switch(_avatarEmojisManager, OnOpenEmojis, OnCloseEmojis);
}

void UI_AvatarManager::OnPressChatIcon() {
    Switch(_avatarChatManager, OnOpenChats, OnCloseChats);
}

void UI_AvatarManager::OnClickTradeButton() {
    // Has to come before Show, because CloseIcons hides the trade panel as well.
    CloseIcons();
    _tradeStatusPanel->Show();
}

// The catalog and the avatars number the moves differently.
void UI_AvatarManager::SendAvatarAnimation(int idItem) {
    // The avatars' numbers, listed below in the order of the catalog's ids. Item 1 is at index 0
    // and sends 3, item 4 is at index 3 and sends 0. A new move has to be added at the place of
    // its catalog id.
    constexpr int Guitar = 3, Wave = 1, Laugh = 2, Clap = 0, Macarena = 4, Flair = 5, Silly = 6;
    constexpr std::array Moves{Guitar, Wave, Laugh, Clap, Macarena, Flair, Silly};
    // The cast makes one comparison cover both ends: id 0 gives -1, which becomes a huge index and
    // fails the size check just as id 8 does. Such ids send nothing.
    const auto index = static_cast<std::size_t>(idItem - 1);
    if (index < Moves.size())
        Qelm_Multiuser::Instance().Send(OutputUserPlayAnimation({MyId(), Moves[index]}));
}
void UI_AvatarManager::SendAvatarEmoji(int idEmoji) {
    // Emoji and phrases need no table; their ids are sent as the fan reports them.
    Qelm_Multiuser::Instance().Send(OutputUserSetEmoji({MyId(), idEmoji}));
}
void UI_AvatarManager::SendAvatarChatMsg(int idChat) {
    Qelm_Multiuser::Instance().Send(OutputUserChatMsg({MyId(), idChat}));
}

// --- Free chat ---

void UI_AvatarManager::OnPressChatIconOpenChat() {
    // Only opens the keyboard. The text comes later, through OnKeyboardResult.
    _enterTextKeyboard->OpenKeyboard(Qelm_Language::GetTextByKey("label.enterTextWithDots"),
                                     MAX_CHARS_IN_CHAT);
    OnClickChatIcon.Invoke();
}

UI_AvatarManager::CHAT_RESULT UI_AvatarManager::Judge(KeyboardResult result,
                                                      const std::string& text) const {
    // The order matters: text left in a cancelled keyboard is never judged, and the filter sees
    // only text that isn't empty.
    if (result != KeyboardResult::SENT) return CHAT_RESULT::CANCELED;
    if (text.empty()) return CHAT_RESULT::EMPTY;
    const bool isDenied =
        _wordFilter->FilterPhrase(text).status == WordFilter::PHRASE_RESULT_STATUS::DENY;
    return isDenied ? CHAT_RESULT::DENY : CHAT_RESULT::SENT;
}

void UI_AvatarManager::OnKeyboardResult(KeyboardResult keyboard, const std::string& text) {
    const CHAT_RESULT result = Judge(keyboard, text);
    // Only a denied phrase gets a message for the player. Empty and cancelled input end without
    // one.
    if (result == CHAT_RESULT::DENY) {
        const auto message = [](const char* key) { return Qelm_Language::GetTextByKey(key); };
        UI_SystemManager::Instance().ShowAdminPanel(
            UI_AdminPanelData{.textMessage = message("generic.label.inappropriateVocabulary"),
                              .textTitle = message("generic.label.inappropriateVocabularyTitle"),
                              .textBtnOk = message("generic.label.ok"),
                              .showTitle = true});
    }
    // Raised for each outcome, before the early return, so listeners also learn of input that is
    // not sent.
    OnChatResult.Invoke(result);
    if (result != CHAT_RESULT::SENT) return;
    Qelm_Multiuser::Instance().Send(OutputUserOpenChat(
        {.idUser = MyId(), .userName = GameData::userInformation().userName, .chatMessage = text}));
}

// --- Trading ---

void UI_AvatarManager::OnStatisticUpdate(const UserStatisticInformation& change) {
    // Updates about other players, or about other statistics of this player, don't touch the icon.
    // The value shown is read from GameData, not from `change`.
    if (change.userId == MyId() && change.userStatisticId == UserStatistic::DISABLE_TRADES)
        UpdateTradeIcon();
}

void UI_AvatarManager::UpdateTradeIcon() {
    const bool disabled = GameData::userInformation().disableTrades;
    // The two pictures get opposite states, so exactly one of them is active.
    _sprTradeEnable->SetActive(!disabled);
    _sprTradeDisable->SetActive(disabled);
}
