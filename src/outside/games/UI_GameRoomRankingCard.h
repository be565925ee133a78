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
    int index = 0; // from 0, the best
};

// A row of a game room's leaderboard.
class UI_GameRoomRankingCard : public Qelm_UI_AbstractCardController<GameRoomRank> {
public:
    void Fields(engine::FieldList& f) override;
    void SetUpCard(const GameRoomRank& rank, CardCallback callback) override;

private:
    engine::Ref<engine::Label> _txtPosition, _txtUserName, _txtRating;
    engine::Ref<engine::SceneObject> _imgCard; // under every other row
    engine::Ref<engine::SceneObject> _imgMine; // under the player's own
    std::vector<engine::Ref<engine::SceneObject>> _medal; // of the best, in their order
};

struct UI_GameRoomRankingCardPool : Qelm_GenericObjectPool<UI_GameRoomRankingCard> {
    UI_GameRoomRankingCardPool() : Qelm_GenericObjectPool(12) {}
};
