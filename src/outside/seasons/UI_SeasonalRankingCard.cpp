/*
 * Fills one ranking row from its data, counting places from the zero-based index that the ranking
 * panel assigns after sorting.
 */
#include "outside/seasons/UI_SeasonalRankingCard.h"

#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_SeasonalRankingCard);
ENGINE_COMPONENT(UI_SeasonalRankingCardPool);

void UI_SeasonalRankingCard::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractCardController::Fields(f);
    f("_userName", _userName)("_userPosition", _userPosition)("_userAmount", _userAmount);
    f("_topCard", _topCard)("_top10Card", _top10Card);
}

void UI_SeasonalRankingCard::SetUpCard(const DropSystemRankingData& data, CardCallback callback) {
    Qelm_UI_AbstractCardController::SetUpCard(data, std::move(callback));
    _userName->SetPlainText(data.userName);
    _userPosition->SetText(std::to_string(data.index + 1));
    _userAmount->SetText(std::to_string(data.amount));
    // Both backgrounds are set each time, as a pooled card may still show those of another row.
    // Index 2 is place 3 and gets the first, index 9 is place 10 and gets the second, index 10
    // gets neither.
    _topCard->SetActive(data.index < 3);
    _top10Card->SetActive(data.index >= 3 && data.index < 10);
}
