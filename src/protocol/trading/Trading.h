#pragma once

#include "data/bags/AbstractBagItem.h"
#include "protocol/Message.h"

#include <memory>
#include <string>

// Two players in a room exchange objects of their bags. The server names each trade by a number and
// tells both players every change; of what it refuses, only an invitation and a step are told.

struct TradeInvitation {
    std::string userIdToTrade;
};
// For both players `userId` is the player and `userIdToTrade` the partner. One that failed tells
// why: 2 the other player is trading already.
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
    std::string userId;                       // whose side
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

// What the player gains and gives.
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
    std::string chatMessage; // as the other player typed it: markup in it is text
};
using OutputTradingsInternalChat = Request<"tradingsInternalChat", TradeChatLine>;
using IncomingTradingsInternalChat = Reply<"tradingsInternalChat", HeardTradeChatLine>;

// Whether a player wants to be asked at all.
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
