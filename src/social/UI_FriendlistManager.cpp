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
    StopRoutine(_asking);
    _asking = StartRoutine(AskWhereTheyAre());
}

engine::Routine UI_FriendlistManager::AskWhereTheyAre() {
    while (isOpen()) {
        Qelm_Multiuser::Instance().Send(OutputFriendListGetFriendsState());
        co_await engine::Seconds(5);
    }
}

// What the cards say of somebody, and where they stand.
static bool LooksTheSame(const Friendship::User& a, const Friendship::User& b) {
    const auto room = [](const Friendship::User& user) {
        return user->roomInformation ? user->roomInformation->roomIdInstance : std::string();
    };
    return a->userId == b->userId && a->friendStatus == b->friendStatus &&
           a->userOnline == b->userOnline && room(a) == room(b);
}

void UI_FriendlistManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* now = trama.As<IncomingFriendListGetFriendsState>();
    if (!now) return;
    if (now->state() == Qelm_TramaResult::OPERATION_SUCCEED)
        GameData::friendsBag().Initialize(now->listFriends);
    if (!isOpen()) return;
    if (_loader->activeSelf()) {
        _loader->SetActive(false);
        ShowObjects(0);
    } else if (!std::ranges::equal(_listObjects, GetListElements(), LooksTheSame)) {
        ShowInPlace(); // else a finger may rest on a card
    }
}

void UI_FriendlistManager::OnFriendsChanged(const Friendship::User&) {
    if (isOpen()) ShowInPlace();
}

void UI_FriendlistManager::ShowInPlace() {
    ShowObjects(std::min(_index, static_cast<int>(_listObjects.size()) - _maxCards));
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

    // Friends who are online stand in front, the last of the bag first.
    const auto firstFriend = static_cast<std::ptrdiff_t>(users.size());
    append(GameData::friendsBag());
    const auto offline = std::stable_partition(users.begin() + firstFriend, users.end(),
                                               [](const auto& user) { return user->userOnline; });
    std::reverse(users.begin() + firstFriend, offline);

    append(GameData::friendsRequestsSentBag());
    return users;
}
