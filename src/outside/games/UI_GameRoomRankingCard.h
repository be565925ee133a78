#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "data/outside/DropsAndRankings.h"

#include <vector>

namespace engine {
class Label;
}

struct GameRoomRank {
    UserGameRoomStatistics player;
    int index = 0; // 0: the best player
};

// A row of a game room's leaderboard.
class UI_GameRoomRankingCard : public Qelm_UI_AbstractCardController<GameRoomRank> {
public:
    void Fields(engine::FieldList& f) override;
    void SetUpCard(const GameRoomRank& rank, CardCallback callback) override;

private:
    engine::Ref<engine::Label> _txtPosition, _txtUserName, _txtRating;
    engine::Ref<engine::SceneObject> _imgCard;            // the stripe: shown on every second row
    engine::Ref<engine::SceneObject> _imgMine;            // marks the player's own row
    std::vector<engine::Ref<engine::SceneObject>> _medal; // the medals of the first, second …
};

struct UI_GameRoomRankingCardPool : Qelm_GenericObjectPool<UI_GameRoomRankingCard> {
    UI_GameRoomRankingCardPool() : Qelm_GenericObjectPool(12) {}
};
