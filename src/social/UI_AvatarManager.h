/*
 * Declares the avatar bar, its events and the parts that its XML supplies. Outside code can watch
 * the bar through the events, reach the fans and icons through the getters, and block input with
 * DisableIcons and EnableIcons. The private handlers are the targets of the buttons' and fans'
 * events, and most of the state, such as which fan is open, lives in the fans themselves.
 */
#pragma once

#include "Scripts/Qelm_Framework/EnterTextKeyboard.h"
#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "Scripts/Qelm_Framework/WordFilter.h"
#include "data/players/UserInformation.h"
#include "data/players/UserStatisticInformation.h"
#include "protocol/avatar/Actions.h"

#include <optional>

class UI_AvatarAnimationManager;
class UI_AvatarSnapshot;
class UI_TradeStatusPanel;

namespace engine {
class Button;
class Label;
class Picture;
} // namespace engine

// The bar with which the player's avatar moves, shows emoji and speaks. What the player chooses is
// only sent: the server then tells everyone in the room, the player too.
class UI_AvatarManager : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    // The keyboard's limit is tied to that of a heard line, so both change together.
    static constexpr int MAX_CHARS_IN_CHAT = HeardChatLine::MaxCharacters;
    // EMPTY means that the player confirmed without text, DENY that the word filter refused the
    // phrase, CANCELED any keyboard result other than SENT.
    enum class CHAT_RESULT { SENT, EMPTY, DENY, CANCELED };

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::AVATAR_PANEL; }
    void Close() override;
    bool OnAndroidBackButtonPressed() override; // closes an open fan, or the question about trades

    // --- For guided scenes ---
    engine::Event<> OnOpenAnimations, OnCloseAnimations;
    // Like the other pairs, raised only by a press on the fan's own icon, not when CloseIcons or
    // another icon closes the fan.
    engine::Event<> OnOpenEmojis, OnCloseEmojis;
    engine::Event<> OnOpenChats, OnCloseChats;
    engine::Event<> OnClickChatIcon; // the keyboard has opened
    // Static, so a listener needs no bar to subscribe, and has to unsubscribe by itself if it goes
    // away earlier.
    static inline engine::Event<CHAT_RESULT> OnChatResult;

    void EnableIcons() { SetIconsInteractable(true); }
    // Also hides the trade panel, but leaves an open fan open; call CloseIcons too if that must
    // go.
    void DisableIcons();
    void CloseIcons();

    UI_AvatarAnimationManager* GetAnimationManager() const { return _avatarAnimationManager; }
    UI_AvatarAnimationManager* GetEmojisManager() const { return _avatarEmojisManager; }
    UI_AvatarAnimationManager* GetChatManager() const { return _avatarChatManager; }
    engine::Button* GetAnimationsIcon() const { return _iconAnimations; }
    engine::Button* GetEmojiIcon() const { return _iconEmoji; }
    engine::Button* GetChatsIcon() const { return _iconChat; }
    engine::Button* GetTradeIcon() const { return _iconTrade; }

    // --- Whose bar it is ---
    void SetAvatar(const UserInformation& user);
    void RecreateSnapshot(); // call it when the player has changed clothes

protected:
    void OnCreated() override;
    void OnOpen() override;

private:
    using Fan = engine::Ref<UI_AvatarAnimationManager>;

    // Toggles `pressed`, closes the other fans and raises one of the two events, according to the
    // state that `pressed` ends in.
    void Switch(const Fan& pressed, engine::Event<>& opened, engine::Event<>& closed);
    void OnPressAnimationIcon();
    void OnPressEmojiIcon();
    void OnPressChatIcon();
    void OnClickTradeButton();
    void AlignCameraWithAvatar();

    // Takes a catalog id, from 1 up, and translates it; ids without a move are ignored.
    void SendAvatarAnimation(int idItem);
    void SendAvatarEmoji(int idEmoji);
    void SendAvatarChatMsg(int idChat);

    void OnPressChatIconOpenChat();
    void OnKeyboardResult(EnterTextKeyboard::KEYBOARD_RESULT result, const std::string& text);
    // Changes nothing and sends nothing; OnKeyboardResult acts on the answer.
    CHAT_RESULT Judge(EnterTextKeyboard::KEYBOARD_RESULT result, const std::string& text) const;

    void OnStatisticUpdate(const UserStatisticInformation& change);
    void UpdateTradeIcon();
    void SetIconsInteractable(bool interactable);
    void OnRoomUI(bool active);

    // Three objects of one class, told apart by the action type set in their fields.
    Fan _avatarAnimationManager, _avatarEmojisManager, _avatarChatManager;
    engine::Ref<engine::Button> _iconAnimations, _iconEmoji, _iconChat, _iconTrade;
    engine::Ref<engine::Button> _btnOpenChat, _btnAvatar;
    engine::Ref<engine::SceneObject> _sprTradeEnable, _sprTradeDisable;
    engine::Ref<UI_AvatarSnapshot> _avatarSnapshot;
    engine::Ref<engine::Label> _txtName;
    engine::Ref<UI_TradeStatusPanel> _tradeStatusPanel;
    engine::Ref<EnterTextKeyboard> _enterTextKeyboard;
    // Empty until OnCreated fills it from the remote configuration.
    std::optional<WordFilter> _wordFilter;
};
