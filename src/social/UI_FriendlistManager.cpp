/*
 * Fills the scrolling list from three bags in GameData and keeps it up to date. Opening shows a
 * loader and sends a request; the answer refills the friends bag and draws the list from the top.
 * Later friendship changes redraw it near the place the player had scrolled to. GetListElements
 * sets the order of the entries.
 */
#include "social/UI_FriendlistManager.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "protocol/friendList/FriendList.h"

#include <algorithm>

ENGINE_COMPONENT(UI_FriendlistManager);

void UI_FriendlistManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_friendlistPool", _friendlistPool)("_loader", _loader)("_txtCentralMsg", _txtCentralMsg);
}

void UI_FriendlistManager::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(this, IncomingFriendListGetFriendsState::Id);
    Friendship::Suscribe({this, &UI_FriendlistManager::OnFriendsChanged});
}

void UI_FriendlistManager::OnOpen() {
    _txtCentralMsg->SetActive(false);
    _loader->SetActive(true);
    CleanViewportOfSnaphots();
    ResetPosition();
    Qelm_Multiuser::Instance().Send(OutputFriendListGetFriendsState());
}

void UI_FriendlistManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* now = trama.As<IncomingFriendListGetFriendsState>();
    if (!now) return;
    // A failed answer leaves the bag as it was; the loader still goes and the list shows what the
    // bag holds. A good one is stored even if the list has been closed meanwhile.
    if (now->state() == Qelm_TramaResult::OPERATION_SUCCEED)
        GameData::friendsBag().Initialize(now->listFriends);
    if (!isOpen()) return;
    _loader->SetActive(false);
    ShowObjects(0);
}

void UI_FriendlistManager::OnFriendsChanged(const Friendship::User&) {
    // Keeps the scroll place, but not beyond the last full page of the current _listObjects: with
    // 12 entries and 5 cards, index 9 becomes 7.
    if (isOpen()) ShowObjects(std::min(_index, static_cast<int>(_listObjects.size()) - _maxCards));
}

void UI_FriendlistManager::ShowObjects(int firstIndex) {
    Qelm_UI_AbstractUIElementWithScroll::ShowObjects(firstIndex);
    _txtCentralMsg->SetActive(_listObjects.empty());
}

std::vector<Friendship::User> UI_FriendlistManager::GetListElements() {
    std::vector<Friendship::User> users;
    const auto append = [&](const FriendlistFriendsBag& bag) {
        for (int i = 0; i < bag.GetAmountItems(); ++i) {
            users.push_back(bag.GetItemByIndex(i));
            users.back()->friendStatus = bag.bagStatus;
        }
    };
    append(GameData::friendsRequestsReceivedBag());

    // Friends who are online come first, in the reverse order of the bag.
    const auto firstFriend = static_cast<std::ptrdiff_t>(users.size());
    append(GameData::friendsBag());
    // Only the friends are sorted; the requests before firstFriend stay put. With A and C online,
    // the bag A, B, C, D becomes A, C, B, D here, and C, A, B, D after the reverse. Offline
    // friends keep the bag's order.
    const auto offline = std::stable_partition(users.begin() + firstFriend, users.end(),
                                               [](const auto& user) { return user->userOnline; });
    std::reverse(users.begin() + firstFriend, offline);

    append(GameData::friendsRequestsSentBag());
    return users;
}
