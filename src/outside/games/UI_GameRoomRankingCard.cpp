/*
 * Fills one row of the leaderboard from a player and his place, and sets every part anew because a
 * pooled row may have shown another player before.
 */
#include "outside/games/UI_GameRoomRankingCard.h"

#include "data/GameData.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_GameRoomRankingCard);
ENGINE_COMPONENT(UI_GameRoomRankingCardPool);

void UI_GameRoomRankingCard::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractCardController::Fields(f);
    f("_txtPosition", _txtPosition)("_txtUserName", _txtUserName)("_txtRating", _txtRating);
    f("_imgCard", _imgCard)("_imgMine", _imgMine)("_medal", _medal);
}

void UI_GameRoomRankingCard::SetUpCard(const GameRoomRank& rank, CardCallback callback) {
    Qelm_UI_AbstractCardController::SetUpCard(rank, std::move(callback));
    _txtPosition->SetText(std::to_string(rank.index + 1) + ".");
    _txtUserName->SetPlainText(rank.player.userName);
    _txtRating->SetText(std::to_string(rank.player.rating));
    _imgCard->SetActive(rank.index % 2 == 0);
    _imgMine->SetActive(IsPlayer(rank.player.userId));
    // Place 0 lights the first medal and puts out the others; a place beyond the list lights none.
    for (int i = 0; auto& medal : _medal)
        medal->SetActive(i++ == rank.index);
}
