#pragma once

#include "engine/core/Fields.h"
#include "outside/games/MinigameManager.h"

// A star in the outside areas that offers a minigame when tapped. Needs a collider on its object.
class OnStarMinigameClick final : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_minigameType", _minigameType); }

protected:
    void OnUpdate() override;

private:
    MINIGAMES_TYPE _minigameType = MINIGAMES_TYPE::THE_FOREST;
};
