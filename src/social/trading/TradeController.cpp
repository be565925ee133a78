/*
 * Keeps the offers and confirmations of the two sides of a trade. Calls on TradeController name a
 * user; they are passed to that user's side only while the trade is running, and return false
 * otherwise. Each side then applies its own rules for items and for the two steps of confirming.
 */
#include "social/trading/TradeController.h"

#include <algorithm>

// --- One side ---

bool UserTradeController::AddItem(std::shared_ptr<AbstractBagItem> bagItem) {
    if (!bagItem || listBagItems.size() >= MAX_ITEMS) return false;
    const bool isOffered = std::ranges::any_of(listBagItems, [&](const auto& offered) {
        // Type and id must both match for an item to count as offered already; the same id under
        // another type is accepted.
        return offered->geItemType() == bagItem->geItemType() &&
               offered->getIdForHashTable() == bagItem->getIdForHashTable();
    });
    if (isOffered) return false;
    listBagItems.push_back(std::move(bagItem));
    return true;
}

bool UserTradeController::DeleteItem(std::string_view idInstanceObject) {
    const auto found =
        std::ranges::find(listBagItems, idInstanceObject, &AbstractBagItem::getIdForHashTable);
    if (found == listBagItems.end()) return false;
    listBagItems.erase(found);
    return true;
}

bool UserTradeController::SetConfirmStep(int stepIndex) {
    // Step 0 succeeds once, and step 1 only after it. The calls 1, 0, 0, 1 return false, true,
    // false, true. Any other index is refused.
    if (stepIndex == 0 && !firstConfirmation) return firstConfirmation = true;
    if (stepIndex == 1 && firstConfirmation) return secondConfirmation = true;
    return false;
}

// --- Both ---

UserTradeController* TradeController::GetUserTradeController(std::string_view userId) {
    for (auto* side : {&userTradeController1, &userTradeController2}) {
        if (side->userInformation.userId == userId) return side;
    }
    // The user takes no part in this trade; callers must check for null.
    return nullptr;
}

UserTradeController* TradeController::RunningSide(std::string_view userId) {
    // The one gate for all three changes below: null stands for a trade that isn't running as well
    // as for an unknown user.
    return isRunning() ? GetUserTradeController(userId) : nullptr;
}

bool TradeController::AddItem(std::string_view userId, std::shared_ptr<AbstractBagItem> bagItem) {
    auto* side = RunningSide(userId);
    // The item is handed on only if a side was found.
    return side && side->AddItem(std::move(bagItem));
}

bool TradeController::DeleteItem(std::string_view userId, std::string_view idInstanceObject) {
    auto* side = RunningSide(userId);
    return side && side->DeleteItem(idInstanceObject);
}

bool TradeController::SetConfirmStep(std::string_view userId, int stepIndex) {
    auto* side = RunningSide(userId);
    return side && side->SetConfirmStep(stepIndex);
}
