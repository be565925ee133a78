#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "data/outside/DropsAndRankings.h"

namespace engine {
class Label;
}

// A player's row in a season's ranking. The first three rows have one special background, and the
// other rows of the first ten another.
class UI_SeasonalRankingCard final : public Qelm_UI_AbstractCardController<DropSystemRankingData> {
public:
    void Fields(engine::FieldList& f) override;
    void SetUpCard(const DropSystemRankingData& data, CardCallback callback) override;

private:
    engine::Ref<engine::Label> _userName, _userPosition, _userAmount;
    engine::Ref<engine::SceneObject> _topCard, _top10Card;
};

struct UI_SeasonalRankingCardPool : Qelm_GenericObjectPool<UI_SeasonalRankingCard> {};
