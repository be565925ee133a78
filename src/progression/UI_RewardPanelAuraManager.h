#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "progression/UI_RewardPanelAuraParameters.h"

#include <deque>

class Qelm_UI_Tilting;
class UI_RewardItemContainerController;
class UI_RewardPanelTask;
class UI_TaskCardController;

namespace engine {
class Animator;
class Button;
class Label;
class OpacityGroup;
class ParticleSystem;
class Visual;
} // namespace engine

// How prizes that come together are shown.
struct PrizePresentation {
    bool showClaimButton = false;
    std::optional<int> indexGift;              // replaces the prizes' own gift boxes; -1: no box
    std::vector<UI_RewardPanelTaskData> tasks; // one for each prize, or fewer
    UI_RewardPanelAuraParameters::Callback callback; // called when the last page has closed
};

// The screen on which every prize is shown, whatever it is for: page after page, each with its
// title, its pictures and perhaps a gift box to open. A tap or the back key closes the page: its
// prize flies to the bag or to the coins, and their counters run up.
//
//     UI_RewardPanelAuraManager::OpenFromPrizeBundleData(prizes, title, {.showClaimButton = true});
//
// To show pages of your own, open REWARD_PANEL_AURA with a list of them. Pages opened while others
// are shown come after those.
class UI_RewardPanelAuraManager : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    using Page = UI_RewardPanelAuraParameters;
    using Pages = std::vector<Page>;

    // The callback is also called when there is nothing to show.
    static void OpenFromPrizeBundleData(const std::vector<PrizeBundleData>& prizes,
                                        const std::string& title,
                                        const PrizePresentation& presentation = {});

    inline static engine::Event<const Pages&> OnRewardPanelComplete; // when all pages have closed

    static void StopAnimations(); // removes flying icons before another screen opens

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::REWARD_PANEL_AURA; }
    void OpenWithParameters(std::any pages) override;

    void OnTapScreen() { _waitsForTap = false; }
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnStarted() override;

private:
    engine::Routine ShowPages();
    engine::Routine Present(const Page& page);
    engine::Routine DanceGift();
    engine::Routine OpenGift(const Page& page);
    engine::Routine ClosePage(const Page& page);

    engine::Animator* FindGift(int index) const; // null: no such box
    void Reset(const Page& page);
    void HideHint();
    bool Collect(const Page& page); // true: each card hides when its icon takes off
    void FlyCoins(const Page& page);
    bool FlyItems(const Page& page);
    engine::Vec2 GetImageRewardPosition() const;

    engine::Ref<engine::Visual> _fadePanel;
    engine::Ref<engine::OpacityGroup> _glowEffectImage; // behind the prize
    engine::Ref<engine::SceneObject> _newLevel;         // the star with the new level's number
    engine::Ref<engine::Label> _txtNewLevel, _txtTitle, _txtAmount;
    engine::Ref<UI_RewardItemContainerController> _imgRewardController;
    engine::Ref<engine::ParticleSystem> _confetti;
    engine::Ref<engine::Button> _btnScreen, _btnClaim;
    engine::Ref<engine::Label> _txtClaim;
    engine::Ref<Qelm_UI_Tilting> _tilting; // the hint to tap
    engine::Ref<UI_RewardPanelTask> _taskPanel;
    engine::Ref<UI_TaskCardController> _taskController;

    engine::Ref<engine::SceneObject> _giftContainer;
    std::vector<engine::Ref<engine::Animator>> _gifts;
    engine::Ref<engine::Visual> _imgGiftEffectGlow; // shown while the gift waits
    engine::Ref<engine::Visual> _imgEffectGlow;     // shown when it opens
    engine::RoutineHandle _dancing;

    engine::Ref<UI_AnimationRewardManager> _animationManager;
    engine::Curve _animationCurveX, _animationCurveY, _animationCurveY2; // Y2 is for coins

    std::deque<Page> _pages; // grows while they are shown
    bool _waitsForTap = false;
};
