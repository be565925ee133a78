#pragma once

#include "engine/core/Fields.h"
#include "outside/games/MinigameManager.h"

// A star in the outside areas that stands for a minigame; beside a collider.
class OnStarMinigameClick final : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_minigameType", _minigameType); }

protected:
    void OnUpdate() override;

private:
    MINIGAMES_TYPE _minigameType = MINIGAMES_TYPE::THE_FOREST;
};
