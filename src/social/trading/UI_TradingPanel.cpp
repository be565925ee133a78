/*
 * Connects the trade of the current room with the two sections, the bag and the chat on screen.
 * What the player asks for goes out as a request, and the offers shown change only when the
 * server's message comes back as an event of TradeManager. _tradeController decides which events
 * count: it is set before the panel opens and given up when it closes, and events with another
 * trade id are ignored. After a completed trade a routine closes the panel and shows what was
 * received.
 */
#include "social/trading/UI_TradingPanel.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "engine/ui/Button.h"
#include "progression/UI_RewardPanelAuraParameters.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSceneManager.h"
#include "social/trading/UI_TradeBagObjectManager.h"
#include "social/trading/UI_TradeInternalChat.h"
#include "social/trading/UI_UserTradeSection.h"

ENGINE_COMPONENT(UI_TradingPanel);

void UI_TradingPanel::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_userTradeSection1", _userTradeSection1)("_userTradeSection2", _userTradeSection2);
    f("_tradeBagObjectManager", _tradeBagObjectManager)("_tradeInternalChat", _tradeInternalChat);
    f("_btnClose", _btnClose);
}

void UI_TradingPanel::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    RoomSceneManager::OnCurrenRoomReady += {this, &UI_TradingPanel::OnCurrenRoomReady};
    using BackKey = Qelm_AndroidBackButtonManager;
    BackKey::Instance().Suscribe(this, BackKey::LAYER_1);
    _btnClose->Clicked += {this, &UI_TradingPanel::Close};
    _tradeBagObjectManager->OnChooseItem += {this, &UI_TradingPanel::AddItemFromBag};
}

void UI_TradingPanel::OnCurrenRoomReady() {
    // The manager is a component of the room, so the connections are made when a room is ready and
    // not in OnCreated.
    TradeManager& trades = *CurrentRoom::Instance()->GetComponent<TradeManager>();
    trades.OnOpenTradePanel += {this, &UI_TradingPanel::OnOpenTradePanel};
    trades.OnErrorAskingNewTrade += {this, &UI_TradingPanel::OnErrorAskingNewTrade};
    trades.OnAddTradeItem += {this, &UI_TradingPanel::OnAddTradeItem};
    trades.OnDeleteTradeItem += {this, &UI_TradingPanel::OnDeleteTradeItem};
    trades.OnStepConfirmation += {this, &UI_TradingPanel::OnStepConfirmation};
    trades.OnStepRefused += {this, &UI_TradingPanel::OnStepRefused};
    trades.OnAddInternalChat += {this, &UI_TradingPanel::OnAddInternalChat};
    trades.OnCancelTrade += {this, &UI_TradingPanel::OnCancelTrade};
    trades.OnTradeComplete += {this, &UI_TradingPanel::OnTradeComplete};

    // A trade may have begun already: others see the player before he sees the room.
    const Trade& early = trades.tradeController();
    if (early && early->isRunning()) OnOpenTradePanel(early);
}

// --- Open and closed ---

void UI_TradingPanel::OnOpenTradePanel(const Trade& trade) {
    // The routine of the last trade may still be in its one-second wait; left running, it would
    // close the panel of the new trade.
    StopRoutine(_ending);
    // Set before the panel opens, because OnOpen closes it again if there is no trade.
    _tradeController = trade;
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_trading_open_panel");
    if (isOpen()) return Open();
    UI_SystemManager::Instance().Open(UI_ElementType::TRADE_PANEL);
}

void UI_TradingPanel::OnOpen() {
    if (!_tradeController) return Close();
    // The chat may still hold the lines of the last trade and be locked by Refresh; Reset undoes
    // both.
    _tradeInternalChat->Reset(_tradeController->tradeIdInstance);
    _userTradeSection1->SetUpSection(_tradeController);
    _userTradeSection2->SetUpSection(_tradeController);
    _tradeBagObjectManager->Open();
}

void UI_TradingPanel::OnClose() {
    _tradeBagObjectManager->Close();
    // The trade is given up before the request goes out, so later events about it no longer pass
    // Shows and cannot touch the closed panel.
    const Trade trade = std::exchange(_tradeController, nullptr);
    if (trade) {
        Qelm_Multiuser::Instance().Send(OutputTradingCancelOperation({trade->tradeIdInstance}));
    }
}

bool UI_TradingPanel::OnAndroidBackButtonPressed() {
    // Read before Close changes it; the result tells whether there was a panel to close.
    const bool wasOpen = isOpen();
    if (wasOpen) Close();
    return wasOpen;
}

void UI_TradingPanel::OnErrorAskingNewTrade(int errorId) {
    constexpr int UserInTrade = 2;
    // Error 2 selects the text for UserInTrade; another number, such as 5, gives the general text.
    UI_MsgPanelManager::SetCloseTextButtonType(
        Qelm_Language::GetTextByKey("generic.label.ok"),
        Qelm_Language::GetTextByKey(errorId == UserInTrade ? "label.tradeErrorUserInTrade"
                                                           : "label.tradeErrorunexpected"),
        UI_MsgPanelManager::AnchorPanel::MIDDLE_CENTER, false, {});
    UI_SystemManager::Instance().ShowMessage();
}

// --- While it runs ---

void UI_TradingPanel::Refresh() {
    // Needs a trade, which callers check through Shows. The sections read the same object through
    // their own pointers.
    _userTradeSection1->Refresh();
    _userTradeSection2->Refresh();
    _tradeInternalChat->SetInteractable(_tradeController->isRunning()); // later lines reach nobody
}

void UI_TradingPanel::AddItemFromBag(const AbstractBagItem& item) {
    // These checks keep a tap that cannot succeed from sending a message: with nine objects on
    // offer, or after the player's first confirmation, nothing goes out.
    if (!_tradeController || !_tradeController->isRunning() ||
        !_tradeController->userTradeController1.CanAddOrRemoveItem())
        return;
    // Nothing is marked as offered yet; OnAddTradeItem does that once the server has reported the
    // object.
    Qelm_Multiuser::Instance().Send(
        OutputTradingsAddItem({_tradeController->tradeIdInstance, item.getIdForHashTable()}));
}

void UI_TradingPanel::OnAddTradeItem(const OfferedItem& added) {
    if (!Shows(added.tradeIdInstance)) return;
    Refresh();
    // The bag lists only the player's own objects, so an offer by the partner leaves it as it is.
    if (IsPlayer(added.userId))
        _tradeBagObjectManager->DisableItem(added.bagItem->getIdForHashTable());
}

void UI_TradingPanel::OnDeleteTradeItem(const WithdrawnItem& removed) {
    if (!Shows(removed.tradeIdInstance)) return;
    Refresh();
    if (IsPlayer(removed.userId)) _tradeBagObjectManager->EnableItem(removed.idInstanceObject);
}

void UI_TradingPanel::OnStepConfirmation(const ConfirmedStep& step) {
    if (!Shows(step.tradeIdInstance)) return;
    Refresh();
    // The player's first confirmation ends all changes to the offer, so there is nothing left to
    // choose from the bag.
    if (IsPlayer(step.userId)) _tradeBagObjectManager->CloseWithAnimation();
}

void UI_TradingPanel::OnStepRefused() {
    // This event carries no trade id to compare, so holding a trade is the only condition. The
    // section needs one to work out its steps.
    if (_tradeController) _userTradeSection1->AskAgain();
}

void UI_TradingPanel::OnAddInternalChat(const HeardTradeChatLine& line) {
    if (!Shows(line.tradeIdInstance)) return;
    const auto* speaker =
        CurrentRoom::Instance()->avatarsManager()->GetAvatarUserInformation(line.userId);
    // The speaker must still be among the avatars of the room; otherwise the line is dropped.
    if (speaker) _tradeInternalChat->AddChatMessage(*speaker, line.chatMessage);
}

// --- Its end ---

void UI_TradingPanel::OnCancelTrade(int tradeIdInstance) {
    if (!Shows(tradeIdInstance)) return;
    // The trade is already marked as cancelled when this event arrives, so the sections now draw
    // its end. The panel itself stays open.
    Refresh();
    _tradeBagObjectManager->CloseWithAnimation();
}

void UI_TradingPanel::OnTradeComplete(const CompletedTrade& complete) {
    if (!Shows(complete.tradeIdInstance)) return;
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_trading_operation_complete");
    Refresh();
    _tradeBagObjectManager->CloseWithAnimation();
    // The routine gets its own copy of the list, because it goes on after this event and its
    // message are over. The handle lets OnOpenTradePanel stop it.
    _ending = StartRoutine(EndTrade(complete.listBagItemsAdded));
}

// What the player has received is in the bag already: this only shows it.
engine::Routine UI_TradingPanel::EndTrade(BagItems received) {
    co_await engine::Seconds(1);
    // The player may have closed the panel during the wait; the prize is shown all the same.
    if (isOpen()) Close();
    PrizeBundleData prize;
    prize.taskRewardType = RewardType::TRADED_OBJECTS;
    prize.listBagItems = std::move(received);
    auto deal = UI_RewardPanelAuraParameters::Of(prize, "Deal!");
    if (!deal) co_return;
    deal->amount.clear();
    deal->autoClaimTime = 0.5f;
    UI_SystemManager::Instance().OpenWithParameters(
        UI_ElementType::REWARD_PANEL_AURA, std::vector<UI_RewardPanelAuraParameters>{*deal});
}
