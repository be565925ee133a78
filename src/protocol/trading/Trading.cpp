/*
 * Translates between the server's trade messages and the records that the rest of the game uses.
 * Each `Describe` specialisation pairs a record's fields with the keys under which they travel,
 * and the table at the end binds each command name to the function that reads it. Plain records go
 * through the generic `Read`. Commands that need a check of the player, an error code or bag items
 * built from nested data have a handler here, which stops early on a refusal, builds the reply and
 * hands it to `Deliver`.
 */
#include "protocol/trading/Trading.h"

#include "data/bags/BagTramas.h"
#include "protocol/Reading.h"

using services::DataObject;
using services::GameServerEvent;

template<>
struct Describe<TradeInvitation> {
    static constexpr RecordInfo Info{"OutputAskForNewTrade"};
    static void Keys(auto& key, auto& r) { key("userIdToTrade", r.userIdToTrade); }
};
DEFINE_RECORD(TradeInvitation);

template<>
struct Describe<NewTrade> {
    static constexpr RecordInfo Info{"IncomingAskForNewTrade"};
    // `errorId` has no key here, so a record read this way keeps 0 in it. The refusal branch of
    // `OnAskForNewTrade` fills it from another key.
    static void Keys(auto& key, auto& r) {
        key("tradeIdInstance", r.tradeIdInstance);
        key("userId", r.userId);
        key("userIdToTrade", r.userIdToTrade);
    }
};
DEFINE_RECORD(NewTrade);

template<>
struct Describe<TradeObject> {
    static constexpr RecordInfo Info{"TradeObject"};
    // Used by two requests, the one that adds an object and the one that takes it back, so a
    // change of keys alters both. Note that `idInstanceObject` travels as "idInstance".
    static void Keys(auto& key, auto& r) {
        key("tradeIdInstance", r.tradeIdInstance);
        key("idInstance", r.idInstanceObject);
    }
};
DEFINE_RECORD(TradeObject);

template<>
struct Describe<WithdrawnItem> {
    static constexpr RecordInfo Info{"IncomingTradingDeleteItem"};
    static void Keys(auto& key, auto& r) {
        key("userId", r.userId);
        key("tradeIdInstance", r.tradeIdInstance);
        key("idInstance", r.idInstanceObject);
    }
};
DEFINE_RECORD(WithdrawnItem);

template<>
struct Describe<ConfirmationStep> {
    static constexpr RecordInfo Info{"OutputTradingsConfirmStep"};
    static void Keys(auto& key, auto& r) {
        key("tradeIdInstance", r.tradeIdInstance);
        key("tradeStepConfirmationIndex", r.tradeStepConfirmationIndex);
    }
};
DEFINE_RECORD(ConfirmationStep);

template<>
struct Describe<ConfirmedStep> {
    static constexpr RecordInfo Info{"IncomingTradingsConfirmStep"};
    static void Keys(auto& key, auto& r) {
        // The reply repeats the request's keys and adds the player. A key added to
        // `ConfirmationStep` is therefore expected in the reply too.
        Describe<ConfirmationStep>::Keys(key, r);
        key("userId", r.userId);
    }
};
DEFINE_RECORD(ConfirmedStep);

template<>
struct Describe<TradeId> {
    static constexpr RecordInfo Info{"TradeId"};
    static void Keys(auto& key, auto& r) { key("tradeIdInstance", r.tradeIdInstance); }
};
DEFINE_RECORD(TradeId);

template<>
struct Describe<TradeChatLine> {
    static constexpr RecordInfo Info{"OutputTradingsInternalChat"};
    static void Keys(auto& key, auto& r) {
        key("tradeIdInstance", r.tradeIdInstance);
        key("chatMessage", r.chatMessage);
        // The request carries the line both as typed and filtered; the reply below has a key for
        // `chatMessage` alone.
        key("chatMessageFiltered", r.chatMessageFiltered);
    }
};
DEFINE_RECORD(TradeChatLine);

template<>
struct Describe<HeardTradeChatLine> {
    static constexpr RecordInfo Info{"IncomingTradingsInternalChat"};
    static void Keys(auto& key, auto& r) {
        key("tradeIdInstance", r.tradeIdInstance);
        key("userId", r.userId);
        key("chatMessage", r.chatMessage);
    }
};
DEFINE_RECORD(HeardTradeChatLine);

template<>
struct Describe<TradingFlag> {
    static constexpr RecordInfo Info{"OutputTradingsChangeUserFlagForTrading"};
    static void Keys(auto& key, auto& r) { key("disableTrades", r.disableTrades); }
};
DEFINE_RECORD(TradingFlag);

template<>
struct Describe<ChangedTradingFlag> {
    static constexpr RecordInfo Info{"IncomingTradingsChangeUserFlagForTrading"};
    static void Keys(auto& key, auto& r) {
        Describe<TradingFlag>::Keys(key, r);
        key("userId", r.userId);
    }
};
DEFINE_RECORD(ChangedTradingFlag);

// Changes the bags through two messages, first what the player gets, then what he gives.
// `tradeIdInstance` plays no part in it.
void CompletedTrade::Apply() const {
    Deliver(IncomingAddItemsToBag(listBagItemsAdded));
    Deliver(IncomingRemoveItemsFromBag(listBagItemsRemoved));
}

static void OnAskForNewTrade(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    // Any state but 0 is a refusal. With "state" 1 and "errorCode" 2, the failure gets 1 as its
    // result and 2 as `errorId`, which tells the player that the other one is trading already.
    if (const int state = in.GetInt("state")) {
        return Deliver(IncomingAskForNewTrade::Failed(state, {.errorId = in.GetInt("errorCode")}));
    }
    auto trade = ReadRecord<NewTrade>(in);
    // An answer that names someone else as `userId` becomes a failure without details, so whoever
    // asked still hears something. The condition is evaluated before either branch, so `userId` is
    // read before the record is moved from.
    Deliver(IsPlayer(trade.userId) ? IncomingAskForNewTrade(std::move(trade))
                                   : IncomingAskForNewTrade::Failed());
}

// The invited player gets the same reply as if he had asked.
static void OnNewTradeReceive(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<IncomingAskForNewTrade, Rule::Drop>(in)) return;
    auto trade = ReadRecord<NewTrade>(in);
    // The player asked for nothing here, so a message for someone else is dropped, where
    // `OnAskForNewTrade` would deliver a failure.
    if (IsPlayer(trade.userId)) Deliver(IncomingAskForNewTrade(std::move(trade)));
}

// Reads both "tradingsAddItem" and "tradingsAddItemOtherUser". The receiver tells the two sides
// apart by `userId`, not by the command.
static void OnTradingAddItem(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<IncomingTradingsAddItem, Rule::Drop>(in)) return;
    const DataObject* item = in.GetObject("object");
    // Without an "object" the reply is still delivered, with a null `bagItem`, so receivers must
    // test the pointer.
    Deliver(
        IncomingTradingsAddItem({in.GetInt("tradeIdInstance"), in.GetText("userId"),
                                 item ? AbstractBagItem::GetBagItemFromTrama(*item) : nullptr}));
}

static void OnTradingOperationComplete(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<IncomingTradingComplete, Rule::Drop>(in)) return;
    const auto items = [&](std::string_view key) {
        return AbstractBagItem::GetBagsItemFromTrama(in.GetArray(key));
    };
    // The values must follow the order of the fields in `CompletedTrade`. Both lists have the same
    // type, so swapping them would compile and would make the player lose what he should get.
    Deliver(IncomingTradingComplete(
        {in.GetInt("tradeIdInstance"), items("tradeBagItemsAdd"), items("tradeBagItemsRemove")}));
}

// The initialiser registers the commands during static initialisation; the variable exists just to
// make it run. The lambda gives `using enum` a scope, so that `Room` can be written without its
// prefix. Entries without `to` are those for which Trading.h declares no request: they reach the
// player through the other player's actions or the trade's end.
static const bool registeredTrading = [] {
    using enum Command::SentTo;
    return Commands::Add({
        {.name = "tradingsAskNewTrade",
         .read = OnAskForNewTrade,
         .to = Room,
         .refuse = Refuse<IncomingAskForNewTrade>,
         .refused = Command::Refused::Unanswered},
        {.name = "tradingsNewTradeReceive", .read = OnNewTradeReceive},
        {.name = "tradingsAddItem", .read = OnTradingAddItem, .to = Room},
        {.name = "tradingsAddItemOtherUser", .read = OnTradingAddItem},
        {.name = "tradingsDeleteItem",
         .read = Read<IncomingTradingDeleteItem, Rule::Drop>,
         .to = Room},
        {.name = "tradingsConfirmStep",
         .read = Read<IncomingTradingsConfirmStep, Rule::Map>, // failures let the player try again
         .to = Room},
        {.name = "tradingsConfirmStepOtherUser",
         .read = Read<IncomingTradingsConfirmStep, Rule::Drop>},
        {.name = "tradingsCancelOperation",
         .read = Read<IncomingTradingCancelOperation, Rule::Drop>,
         .to = Room},
        {.name = "tradingsOperationComplete", .read = OnTradingOperationComplete},
        {.name = "tradingsInternalChat",
         .read = Read<IncomingTradingsInternalChat, Rule::Drop>,
         .to = Room},
        {.name = "tradingsChangeUserFlagForTrading",
         .read = ReadAfterStatistics<IncomingTradingsChangeUserFlagForTrading, Rule::Drop>,
         .to = Room},
    });
}();
