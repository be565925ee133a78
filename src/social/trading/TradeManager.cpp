/*
 * Turns the server's trade messages into changes to the one trade held here, and into events for
 * the user interface. A new-trade message creates the shared trade object; later messages about a
 * trade reach it only if their trade id matches. The object is changed before the event goes out,
 * because listeners may hold the same object and read it as soon as they are called. Nothing here
 * sends a request.
 */
#include "social/trading/TradeManager.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "protocol/room/RoomUsers.h"
#include "rooms/scene/CurrentRoom.h"

ENGINE_COMPONENT(TradeManager);

void TradeManager::OnCreated() {
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingAskForNewTrade::Id, IncomingTradingsAddItem::Id,
               IncomingTradingCancelOperation::Id, IncomingTradingsConfirmStep::Id,
               IncomingUserLeaveRoom::Id, IncomingTradingComplete::Id,
               IncomingTradingsInternalChat::Id, IncomingTradingDeleteItem::Id});
}

void TradeManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    // A new trade is taken before the check of the state, because a failed request must still
    // reach OnNewTrade, which passes on its error id.
    if (const auto* asked = trama.As<IncomingAskForNewTrade>()) return OnNewTrade(*asked);
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) {
        // Of the other failures only a refused step is passed on: its button shows the waiting
        // look and would stay that way.
        if (trama.As<IncomingTradingsConfirmStep>()) OnStepRefused.Invoke();
        return;
    }

    if (const auto* left = trama.As<IncomingUserLeaveRoom>()) {
        OnUserLeaveRoom(left->idUser);
    } else if (const auto* complete = trama.As<IncomingTradingComplete>()) {
        OnTradingComplete(*complete);
    } else if (const auto* cancelled = trama.As<IncomingTradingCancelOperation>()) {
        if (IsRunning(cancelled->tradeIdInstance)) OnCancelOperation();
    } else if (const auto* added = trama.As<IncomingTradingsAddItem>()) {
        // AddItem runs only if the id matches, and the event follows only if it reports a change.
        // Deleting an item and confirming a step work the same way.
        if (IsRunning(added->tradeIdInstance) &&
            _tradeController->AddItem(added->userId, added->bagItem))
            OnAddTradeItem.Invoke(*added);
    } else if (const auto* removed = trama.As<IncomingTradingDeleteItem>()) {
        if (IsRunning(removed->tradeIdInstance) &&
            _tradeController->DeleteItem(removed->userId, removed->idInstanceObject))
            OnDeleteTradeItem.Invoke(*removed);
    } else if (const auto* step = trama.As<IncomingTradingsConfirmStep>()) {
        if (IsRunning(step->tradeIdInstance) &&
            _tradeController->SetConfirmStep(step->userId, step->tradeStepConfirmationIndex))
            OnStepConfirmation.Invoke(*step);
    } else if (const auto* line = trama.As<IncomingTradingsInternalChat>()) {
        if (IsRunning(line->tradeIdInstance)) OnAddInternalChat.Invoke(*line);
    }
}

void TradeManager::OnNewTrade(const IncomingAskForNewTrade& trade) {
    if (trade.state() != Qelm_TramaResult::OPERATION_SUCCEED)
        return OnErrorAskingNewTrade.Invoke(trade.errorId);
    const UserInformation& me = GameData::userInformation();
    if (trade.userId != me.userId) return;
    const AvatarsManager* avatars = CurrentRoom::Instance()->avatarsManager();
    const UserInformation* partner =
        avatars ? avatars->GetAvatarUserInformation(trade.userIdToTrade) : nullptr;
    // The partner is looked up among the avatars of this room; without an entry there no trade
    // opens.
    if (!partner) return;
    // The trade gets its own copies of both users. It replaces the trade held before, which lives
    // on for as long as somebody else still holds its pointer.
    _tradeController = std::make_shared<TradeController>(me, *partner, trade.tradeIdInstance);
    OnOpenTradePanel.Invoke(_tradeController);
}

void TradeManager::OnCancelOperation() {
    _tradeController->status = TradeController::Status::CANCELLED;
    OnCancelTrade.Invoke(_tradeController->tradeIdInstance);
}

void TradeManager::OnUserLeaveRoom(const std::string& userId) {
    if (!_tradeController ||
        _tradeController->userTradeController2.userInformation.userId != userId)
        return;
    // Cancelling comes first, because it reads the trade that the next line lets go.
    OnCancelOperation();
    _tradeController = nullptr;
}

void TradeManager::OnTradingComplete(const CompletedTrade& complete) {
    if (!IsRunning(complete.tradeIdInstance)) return;
    // The member is null before the event is raised, so a listener that asks for the current trade
    // finds none. The local pointer keeps the object alive until its status is set.
    const Trade trade = std::exchange(_tradeController, nullptr);
    trade->status = TradeController::Status::COMPLETE;
    OnTradeComplete.Invoke(complete);
}
