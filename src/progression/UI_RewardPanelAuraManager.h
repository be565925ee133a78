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

// How prizes are shown that come together.
struct PrizePresentation {
    bool showClaimButton = false;
    std::optional<int> indexGift;              // in place of the prizes' own gift boxes; -1: none
    std::vector<UI_RewardPanelTaskData> tasks; // one for each prize, or fewer
    UI_RewardPanelAuraParameters::Callback callback; // the last page has closed
};

// The screen on which every prize is shown, whatever it is for: page after page, each with its
// title, its pictures and perhaps a gift box to open. A tap or the back key closes the page: what
// it showed flies to the bag or to the coins, and their counters run up.
//
//     UI_RewardPanelAuraManager::OpenFromPrizeBundleData(prizes, title, {.showClaimButton = true});
//
// Whoever builds pages of his own opens REWARD_PANEL_AURA with a list of them. What is opened while
// other pages are shown comes after them.
class UI_RewardPanelAuraManager : public Qelm_UI_AbstractElement, public IAndroidBackButton {
public:
    using Page = UI_RewardPanelAuraParameters;
    using Pages = std::vector<Page>;

    // The callback also comes when there is nothing to show.
    static void OpenFromPrizeBundleData(const std::vector<PrizeBundleData>& prizes,
                                        const std::string& title,
                                        const PrizePresentation& presentation = {});

    inline static engine::Event<const Pages&> OnRewardPanelComplete; // all pages have closed

    static void StopAnimations(); // what still flies is gone: another screen comes

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::REWARD_PANEL_AURA; }
    void OpenWithParameters(std::any pages) override;

    void OnTapScreen() { _flagCanClosePanel = false; }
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
    bool Collect(const Page& page); // whether each card hides when its icon takes off
    void FlyCoins(const Page& page);
    bool FlyItems(const Page& page);
    engine::Vec2 GetImageRewardPosition() const;
    bool isLastPage() const { return _currentIndexParameter + 1 >= _parameters.size(); }

    engine::Ref<engine::Visual> _fadePanel;
    engine::Ref<engine::OpacityGroup> _glowEffectImage; // behind the prize
    engine::Ref<engine::SceneObject> _newLevel;         // its star, with the number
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
    engine::Ref<engine::Visual> _imgGiftEffectGlow; // while the gift waits
    engine::Ref<engine::Visual> _imgEffectGlow;     // when it opens
    engine::RoutineHandle _dancing;

    engine::Ref<UI_AnimationRewardManager> _animationManager;
    engine::Curve _animationCurveX, _animationCurveY, _animationCurveY2; // the last one for coins

    std::deque<Page> _parameters; // grows while pages are shown
    std::size_t _currentIndexParameter = 0;
    bool _flagCanClosePanel = false; // the page waits for a tap
    double _timeToClaim = 0;         // when it stops waiting
};
