/*
 * Finds a minigame's energy cost in the client configuration.
 */
#include "outside/games/MinigameManager.h"

#include "data/ConfigWithClient.h"
#include "data/GameData.h"

int MinigameManager::GetEnergyFromGameId(MINIGAMES_TYPE type) {
    // The entries stand in the order of MINIGAMES_TYPE, whose value is the index: THE_WINDMILL is
    // 1 and reads the watermill's cost. A new game needs its entry at the same place.
    static constexpr int ConfigWithClient::*costs[] = {
        &ConfigWithClient::energyRequiredForMinigameTheForest,
        &ConfigWithClient::energyRequiredForMinigameWatermill,
        &ConfigWithClient::energyRequiredForMinigameSecretTemple,
        &ConfigWithClient::energyRequiredForMinigameBirdWhisperer,
        &ConfigWithClient::energyRequiredForMinigameTreeOfLife,
        &ConfigWithClient::energyRequiredForMinigameLakeFishing};
    return GameData::configWithClient().*costs[static_cast<int>(type)];
}
