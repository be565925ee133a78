/*
 * Shows how many received requests lie in the bag, recounting them at the start and after each
 * reported friendship change.
 */
#include "social/UI_FriendsNumberCount.h"

#include "data/GameData.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_FriendsNumberCount);

void UI_FriendsNumberCount::Fields(engine::FieldList& f) {
    f("_txtPendingFriendsRequests", _txtPendingFriendsRequests)("_imgBubble", _imgBubble);
}

void UI_FriendsNumberCount::OnStarted() {
    Friendship::Suscribe({this, &UI_FriendsNumberCount::OnFriendsChanged});
    // Requests may be waiting already, before any change is reported.
    RefreshPendingRequestNumber();
}

void UI_FriendsNumberCount::RefreshPendingRequestNumber() {
    const int waiting = GameData::friendsRequestsReceivedBag().GetAmountItems();
    _txtPendingFriendsRequests->SetText(std::to_string(waiting));
    _imgBubble->SetActive(waiting != 0);
}
