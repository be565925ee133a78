#pragma once

#include "data/bags/AbstractBagItem.h"
#include "protocol/Message.h"

#include <memory>
#include <string>

// Two players in a room exchange objects of their bags. The server gives each trade a number, and
// sends every change to both. If it refuses an invitation or a confirmation step, the failure is
// delivered; its other refusals are dropped.

struct TradeInvitation {
    std::string userIdToTrade;
};
// Each of the two gets himself as `userId` and the other player as `userIdToTrade`. A failure says
// why in `errorId`: 2 if the other player is trading already.
struct NewTrade {
    int tradeIdInstance = 0;
    std::string userId;
    std::string userIdToTrade;
    int errorId = 0;
};
using OutputAskForNewTrade = Request<"tradingsAskNewTrade", TradeInvitation>;
using IncomingAskForNewTrade = Reply<"tradingsAskNewTrade", NewTrade>;

// An object is laid on a player's side, or taken back.
struct TradeObject {
    int tradeIdInstance = 0;
    std::string idInstanceObject;
};
struct OfferedItem {
    int tradeIdInstance = 0;
    std::string userId;                       // the player who offers it
    std::shared_ptr<AbstractBagItem> bagItem; // null: unreadable
};
struct WithdrawnItem {
    int tradeIdInstance = 0;
    std::string userId;
    std::string idInstanceObject;
};
using OutputTradingsAddItem = Request<"tradingsAddItem", TradeObject>;
using IncomingTradingsAddItem = Reply<"tradingsAddItem", OfferedItem>;
using OutputTradingDeleteItem = Request<"tradingsDeleteItem", TradeObject>;
using IncomingTradingDeleteItem = Reply<"tradingsDeleteItem", WithdrawnItem>;

// Each player confirms twice: index 0, then 1.
struct ConfirmationStep {
    int tradeIdInstance = 0;
    int tradeStepConfirmationIndex = 0;
};
struct ConfirmedStep : ConfirmationStep {
    std::string userId;
};
using OutputTradingsConfirmStep = Request<"tradingsConfirmStep", ConfirmationStep>;
using IncomingTradingsConfirmStep = Reply<"tradingsConfirmStep", ConfirmedStep>;

struct TradeId {
    int tradeIdInstance = 0;
};
using OutputTradingCancelOperation = Request<"tradingsCancelOperation", TradeId>;
using IncomingTradingCancelOperation = Reply<"tradingsCancelOperation", TradeId>;

// The objects that the player gets and gives.
struct CompletedTrade {
    int tradeIdInstance = 0;
    BagItems listBagItemsAdded;
    BagItems listBagItemsRemoved;

    void Apply() const;
};
using IncomingTradingComplete = Reply<"tradingsOperationComplete", CompletedTrade>;

struct TradeChatLine {
    int tradeIdInstance = 0;
    std::string chatMessage;
    std::string chatMessageFiltered;
};
struct HeardTradeChatLine {
    int tradeIdInstance = 0;
    std::string userId;
    std::string chatMessage; // as the other player typed it: show its markup as plain text
};
using OutputTradingsInternalChat = Request<"tradingsInternalChat", TradeChatLine>;
using IncomingTradingsInternalChat = Reply<"tradingsInternalChat", HeardTradeChatLine>;

// Lets a player refuse all invitations to trade.
struct TradingFlag {
    bool disableTrades = false;
};
struct ChangedTradingFlag : TradingFlag {
    std::string userId;
};
using OutputTradingsChangeUserFlagForTrading =
    Request<"tradingsChangeUserFlagForTrading", TradingFlag>;
using IncomingTradingsChangeUserFlagForTrading =
    Reply<"tradingsChangeUserFlagForTrading", ChangedTradingFlag>;
