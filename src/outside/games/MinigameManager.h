/*
 * Shares one choice of minigame across the program; until SetGameId is called it is THE_FOREST.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "engine/core/Enum.h"

// The order matters: GetEnergyFromGameId uses the value as an index into its list of costs.
NAMED_ENUM(MINIGAMES_TYPE, THE_FOREST, THE_WINDMILL, SECRET_TEMPLE, BIRD_WHISPERER, TREE_OF_LIFE,
           LAKE_FISHING);

// The minigame that the player has chosen last.
class MinigameManager final : public Qelm_Singleton<MinigameManager> {
public:
    void SetGameId(MINIGAMES_TYPE type) { _minigameType = type; }
    MINIGAMES_TYPE GetMinigameType() const { return _minigameType; }

    static int GetEnergyFromGameId(MINIGAMES_TYPE type); // what playing costs

private:
    MINIGAMES_TYPE _minigameType = MINIGAMES_TYPE::THE_FOREST;
};
