/*
 * Declares the search panel, a scrolling list that is fed from a single result. The Find button
 * and the keyboard both end in FindUser, and the answer comes back through ReceiveTrama.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "engine/ui/TextEntry.h"
#include "social/UI_FriendlistCardController.h"

// Finds a player by name, and shows his card with the buttons that fit the friendship.
class UI_FindUserManager : public Qelm_UI_AbstractUIElementWithScroll<UI_FriendlistCardController>,
                           public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::FIND_FRIEND; }

    void FindUser(const std::string& userName);
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnOpen() override;

    std::vector<Friendship::User> GetListElements() override;
    Pool& cardPool() override { return *_friendlistPool; }

private:
    void OnClickFind() { FindUser(_inputField->text()); }
    void OnKeyboardChanged(engine::KeyboardStatus status);
    void OnFriendsChanged(const Friendship::User& user);
    void Forget();
    void SetSearching(bool searching);

    engine::Ref<UI_FriendlistCardPool> _friendlistPool;
    engine::Ref<engine::SceneObject> _loader, _txtCentralMsg;
    engine::Ref<engine::TextEntry> _inputField;
    engine::Ref<engine::Button> _btnFind;
    // Null before the first answer, during a search and after one that found nobody;
    // GetListElements then returns an empty list.
    Friendship::User _friend; // the player that was found
    // Kept after the answer, so that OnFriendsChanged can repeat the search even if the text in
    // the input field has changed.
    std::string _userNameToFind;
};
