/*
 * Looks in each update for a press that hits this star and opens the minigame's presentation;
 * presses on the interface don't count.
 */
#include "outside/games/OnStarMinigameClick.h"

#include "Scripts/Qelm_Framework/Qelm_InputFunctions.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "rooms/scene/CameraSystem.h"

#include <algorithm>

ENGINE_COMPONENT(OnStarMinigameClick);

void OnStarMinigameClick::OnUpdate() {
    if (!Qelm_InputFunctions::GetMouseButtonDown() || Qelm_InputFunctions::IsPointerOverInterface())
        return;
    const auto hits = CameraSystem::GetRaycastHit(Qelm_InputFunctions::mousePosition());
    // Any hit along the ray will do, so the star needn't be the first.
    if (std::ranges::none_of(hits, [this](const auto& hit) { return hit.object == &object(); }))
        return;
    // Set before the panel opens, so that it finds the new choice.
    MinigameManager::Instance().SetGameId(_minigameType);
    UI_SystemManager::Instance().Open(UI_ElementType::MINI_GAMES_PANEL_PRESENTATION);
}
