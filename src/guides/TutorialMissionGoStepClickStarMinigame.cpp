/*
 * Points the hand at the star of a park's outside area and, once the game's presentation panel is
 * open, at the play button there. OnStart finds the star, fails without one, and lets the camera
 * glide to it; the hand's target is set up only when the glide calls back. OnMinigameComplete then
 * completes the step.
 */
#include "guides/TutorialMissionGoStepClickStarMinigame.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/ui/Button.h"
#include "outside/games/OnStarMinigameClick.h"
#include "outside/games/UI_MinigamesManager.h"
#include "outside/games/UI_MinigamesPresentationManager.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/OutsideManager.h"

using StepStar = TutorialMissionGoStepClickStarMinigame;
using enum UI_ElementType;

void StepStar::OnStart() {
    const OutsideManager* outside = room().outsideManager();
    auto* star = CurrentRoom::IsPark() && outside && outside->area()
                     ? outside->area()->GetComponentBelow<OnStarMinigameClick>()
                     : nullptr;
    if (!star) return Fail();
    // Subscribed before the glide starts, so a game that ends before the hand appears counts too.
    UI_MinigamesManager::OnMinigameComplete += {this, &StepStar::Complete};
    Hold(room().HoldCamera());
    const auto point = [this, star = engine::Ref(star)] {
        // If the player closes the game's panel, he is led to the star again.
        PointAt([star]() -> Way {
            const auto& panels = UI_SystemManager::Instance();
            // An empty way leaves the hand without a target while the game itself is open.
            if (panels.IsElementOpen(MINI_GAMES_PANEL) || !star) return {};
            if (!panels.IsElementOpen(MINI_GAMES_PANEL_PRESENTATION))
                return {{&star->object(), engine::Vec3(0, 1.3f, 0)}, {}};
            const auto* game = static_cast<UI_MinigamesPresentationManager*>(
                panels.GetElementByElementType(MINI_GAMES_PANEL_PRESENTATION));
            return {{&game->GetPlayButton()->object()}, {}};
        });
    };
    room().AlignCameraToTarget(star->object(), engine::Vec3(0), {this, point});
}
