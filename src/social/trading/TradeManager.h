#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "protocol/trading/Trading.h"
#include "social/trading/TradeController.h"

#include <memory>

// The player's trade in this room, one at most. The server runs it; this class follows its messages
// and raises an event for each change. A trade opens for both players as soon as one asks for it.
class TradeManager final : public engine::Component, public IReceiveTrama {
public:
    using Trade = std::shared_ptr<TradeController>;

    engine::Event<const Trade&> OnOpenTradePanel;
    engine::Event<int> OnErrorAskingNewTrade; // why the player's own request failed
    engine::Event<const OfferedItem&> OnAddTradeItem;
    engine::Event<const WithdrawnItem&> OnDeleteTradeItem;
    engine::Event<const ConfirmedStep&> OnStepConfirmation;
    engine::Event<> OnStepRefused; // the player's own step; he may try again
    engine::Event<const HeardTradeChatLine&> OnAddInternalChat;
    engine::Event<int> OnCancelTrade;                     // somebody cancelled, or the partner left
    engine::Event<const CompletedTrade&> OnTradeComplete; // the items are in the bags already

    // The trade that is running or was cancelled. Null: none, or the partner has left.
    const Trade& tradeController() const { return _tradeController; }

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnCreated() override;

private:
    void OnNewTrade(const IncomingAskForNewTrade& trade);
    void OnUserLeaveRoom(const std::string& userId);
    void OnCancelOperation();
    void OnTradingComplete(const CompletedTrade& complete);
    bool IsRunning(const int tradeIdInstance) const {
        return _tradeController && _tradeController->tradeIdInstance == tradeIdInstance;
    }

    Trade _tradeController;
};
