#pragma once

#include "data/bags/AbstractBagItem.h"
#include "data/players/UserInformation.h"

#include <string_view>
#include <utility>

// What one player offers in a trade, and how far that player agrees. The first confirmation says
// "this is my offer" and ends all changes to it, the second accepts the exchange.
class UserTradeController {
public:
    static constexpr int MAX_ITEMS = 9;

    explicit UserTradeController(UserInformation user) : userInformation(std::move(user)) {}

    // Each of these returns whether anything has changed.
    bool AddItem(std::shared_ptr<AbstractBagItem> bagItem);
    bool DeleteItem(std::string_view idInstanceObject);
    bool SetConfirmStep(int stepIndex);

    bool CanRemoveItem() const { return !firstConfirmation && !secondConfirmation; }
    bool CanAddOrRemoveItem() const { return CanRemoveItem() && listBagItems.size() < MAX_ITEMS; }

    UserInformation userInformation; // a copy, because the partner may leave
    bool firstConfirmation = false;
    bool secondConfirmation = false;
    BagItems listBagItems; // in the order in which they were offered
};

// A trade between the player and another one. Once it is over, messages about it change nothing.
class TradeController {
public:
    enum class Status { RUNNING, CANCELLED, COMPLETE };

    TradeController(UserInformation me, UserInformation partner, int tradeIdInstance)
        : userTradeController1(std::move(me)), userTradeController2(std::move(partner)),
          tradeIdInstance(tradeIdInstance) {}

    UserTradeController* GetUserTradeController(std::string_view userId); // null: not in this trade

    bool AddItem(std::string_view userId, std::shared_ptr<AbstractBagItem> bagItem);
    bool DeleteItem(std::string_view userId, std::string_view idInstanceObject);
    bool SetConfirmStep(std::string_view userId, int stepIndex);

    bool isRunning() const { return status == Status::RUNNING; }

    UserTradeController userTradeController1; // the player's own side
    UserTradeController userTradeController2;
    const int tradeIdInstance;
    Status status = Status::RUNNING;

private:
    UserTradeController* RunningSide(std::string_view userId);
};
