#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "protocol/trading/Trading.h"
#include "social/trading/TradeController.h"

#include <memory>

// The player's trade in this room, of which there is one at most. The server runs it; this follows
// what it tells, and raises an event for everything that has changed. It opens on both sides as
// soon as one has asked.
class TradeManager final : public engine::Component, public IReceiveTrama {
public:
    using Trade = std::shared_ptr<TradeController>;

    engine::Event<const Trade&> OnOpenTradePanel;
    engine::Event<int> OnErrorAskingNewTrade; // why the player's own asking failed
    engine::Event<const OfferedItem&> OnAddTradeItem;
    engine::Event<const WithdrawnItem&> OnDeleteTradeItem;
    engine::Event<const ConfirmedStep&> OnStepConfirmation;
    engine::Event<> OnStepRefused; // the player's own, for now
    engine::Event<const HeardTradeChatLine&> OnAddInternalChat;
    engine::Event<int> OnCancelTrade;                     // by whomever, or the partner has left
    engine::Event<const CompletedTrade&> OnTradeComplete; // the bags have it already

    // Also a cancelled one, until the next begins or the partner leaves. Null: none.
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
