/*
 * Plays a queue of prize pages one after another, as a chain of coroutines. OpenWithParameters
 * copies pages into `_pages` and starts ShowPages, which for each page runs Present, waits for a
 * tap or a timeout, runs OpenGift if there is a box, then ClosePage, and calls the page's
 * callback. Each step starts from the state that the one before left behind, so Reset must run
 * first on every page. Taps and the back key only clear `_waitsForTap`; the coroutine alone
 * decides what happens next.
 */
#include "progression/UI_RewardPanelAuraManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/LangKeys.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "Scripts/Qelm_Framework/Qelm_UI_Tilting.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/animation/Animator.h"
#include "engine/core/World.h"
#include "engine/render/ParticleSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "progression/UI_RewardItemContainerController.h"
#include "progression/UI_RewardPanelTask.h"
#include "progression/UI_TaskCardController.h"
#include "protocol/user/GivePrize.h"
#include "rooms/hud/UI_CoinHolder.h"

#include <algorithm>
#include <limits>

ENGINE_COMPONENT(UI_RewardPanelAuraManager);

using engine::Ease;
using engine::Routine;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;

namespace {

// Running tweens end first, or they would go on changing the scale set here. The zero scale is
// also the start from which later tweens grow the object.
void Hide(SceneObject& object) {
    engine::KillTweens(object);
    object.SetActive(false);
    object.SetLocalScale(Vec3(0));
}

// The start scale is set at once and the tween waits for `delay`, so with `from` 0 the object is
// active but invisible until then. Tweens already running are not ended here; Reset has done that.
void Grow(SceneObject& object, float delay = 0, float from = 0) {
    object.SetActive(true);
    object.SetLocalScale(Vec3(from));
    engine::ScaleTo(object, Vec3(1), 0.3f).SetEase(Ease::OutBack).SetDelay(delay);
}

// Leaves the object active at scale 0. The next Reset switches it off.
void Shrink(SceneObject& object, float delay = 0) {
    engine::KillTweens(object);
    engine::ScaleTo(object, Vec3(0), 0.3f).SetEase(Ease::OutCirc).SetDelay(delay);
}

// Ends earlier fades of the same visual, so that two never pull its opacity in different
// directions. The tween is returned for callers that want another ease.
engine::Tween Fade(engine::Visual& visual, float opacity, float seconds) {
    engine::KillTweens(visual);
    return engine::FadeTo(visual, opacity, seconds);
}

} // namespace

void UI_RewardPanelAuraManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_fadePanel", _fadePanel)("_glowEffectImage", _glowEffectImage);
    f("_newLevel", _newLevel)("_txtNewLevel", _txtNewLevel);
    f("_txtTitle", _txtTitle)("_txtAmount", _txtAmount);
    f("_imgRewardController", _imgRewardController)("_confetti", _confetti);
    f("_btnScreen", _btnScreen)("_btnClaim", _btnClaim)("_txtClaim", _txtClaim);
    f("_tilting", _tilting)("_taskPanel", _taskPanel)("_taskController", _taskController);
    f("_giftContainer", _giftContainer)("_gifts", _gifts);
    f("_imgGiftEffectGlow", _imgGiftEffectGlow)("_imgEffectGlow", _imgEffectGlow);
    f("_animationManager", _animationManager);
    f("_animationCurveX", _animationCurveX)("_animationCurveY", _animationCurveY);
    f("_animationCurveY2", _animationCurveY2);
}

void UI_RewardPanelAuraManager::OnStarted() {
    // Both buttons do the same, so the claim button is only a visible invitation: a tap beside it
    // claims as well.
    _btnScreen->Clicked += {this, &UI_RewardPanelAuraManager::OnTapScreen};
    _btnClaim->Clicked += {this, &UI_RewardPanelAuraManager::OnTapScreen};
    using BackKey = Qelm_AndroidBackButtonManager;
    BackKey::Instance().Suscribe(this, BackKey::LAYER_TOP);
}

bool UI_RewardPanelAuraManager::OnAndroidBackButtonPressed() {
    // While the panel is open the key counts as used, even when the page is still appearing and
    // the tap has no effect.
    if (!isOpen()) return false;
    OnTapScreen();
    return true;
}

// --- What is to be shown ---

void UI_RewardPanelAuraManager::OpenFromPrizeBundleData(const std::vector<PrizeBundleData>& prizes,
                                                        const std::string& title,
                                                        const PrizePresentation& presentation) {
    Pages pages;
    for (std::size_t i = 0; i < prizes.size(); ++i) {
        const PrizeBundleData& prize = prizes[i];
        if (auto page = Page::Of(prize, title)) {
            // A presentation's index wins over the prize's own. With -1 against a prize's 2 the
            // page gets -1, which FindGift rejects, and OpenWithParameters then clears it: no box.
            page->indexGift = presentation.indexGift.value_or(prize.indexGiftAnimation);
            // Tasks are matched by the prize's position, not the page's, so a prize without a page
            // does not shift the tasks of those after it. A page with a task also gets the claim
            // button.
            if (i < presentation.tasks.size()) page->taskData = presentation.tasks[i];
            page->showClaimButton = presentation.showClaimButton || page->taskData;
            pages.push_back(std::move(*page));
        } else {
            // No page will close for this prize, so its numbers go to the counters right away.
            ShowNumbers(prize.listUserStatisticInformation);
        }
    }
    // With no page left, the callback gets a default page at once. Otherwise only the last page
    // carries it, so it is called once for the whole bundle.
    if (pages.empty()) return presentation.callback({});
    pages.back().callback = presentation.callback;
    UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::REWARD_PANEL_AURA,
                                                    std::move(pages));
}

void UI_RewardPanelAuraManager::OpenWithParameters(std::any parameters) {
    // Points into `parameters`, so it must not be used after these are moved to the base class
    // below.
    const auto* pages = std::any_cast<Pages>(&parameters);
    if (!pages || pages->empty()) {
        return Qelm_DebugConsole::ErrorLog("UI_RewardPanelAuraManager:OpenWithParameters",
                                           "Invalid parameters");
    }
    const bool isShowing = isOpen();
    if (!isShowing) {
        StopAllRoutines(); // something else may have closed the panel while they ran
        _pages.clear();
    }
    Qelm_Loader& loader = Qelm_Loader::Instance();
    for (Page page : *pages) {
        for (const std::string& key : page.nameImage) {
            // The list may also hold colour values, so only keys that name an asset are loaded.
            if (loader.AssetKeyExists(key)) loader.LoadItem<Qelm_LoaderItemSprite>(key);
        }
        // Later steps test only whether `indexGift` is set and then use the box without a null
        // check, so an index without a box must be cleared before the page is queued.
        if (page.indexGift && !FindGift(*page.indexGift)) page.indexGift.reset();
        _pages.push_back(std::move(page));
    }
    // The running ShowPages reaches the added pages by itself; a second routine would show the
    // same queue twice.
    if (isShowing) return;
    Qelm_UI_AbstractElement::OpenWithParameters(std::move(parameters));
    StartRoutine(ShowPages());
}

Routine UI_RewardPanelAuraManager::ShowPages() {
    _fadePanel->SetOpacity(0);
    // The size is read again on each turn, because pages may be added during the waits. References
    // to a page stay valid meanwhile, as push_back on a deque does not move its elements.
    for (std::size_t i = 0; i < _pages.size(); ++i) {
        // The prize takes off at the start of ClosePage, which lasts 0.6 s. With this pause icons
        // have about 1.85 s in the air before the next Present hides them all.
        if (i > 0) co_await Seconds(1.25f);
        const Page& page = _pages[i];
        const engine::RoutineHandle presenting = StartRoutine(Present(page));
        co_await engine::Finished(presenting);

        // The time counts from the end of Present, not from the opening. Without a limit the end
        // lies at the largest double, so only a tap ends the wait.
        const double end = page.autoClaimTime ? world().time() + *page.autoClaimTime
                                              : std::numeric_limits<double>::max();
        // Set only now, so a tap made while the page was appearing is forgotten and cannot skip
        // the wait.
        _waitsForTap = true;
        co_await engine::Until([this, end] { return !_waitsForTap || world().time() >= end; });

        // The same tap opens the box and, about 3.55 s later, closes the page; no second tap is
        // awaited.
        if (page.indexGift) {
            const engine::RoutineHandle opening = StartRoutine(OpenGift(page));
            co_await engine::Finished(opening);
        }
        const engine::RoutineHandle closing = StartRoutine(ClosePage(page));
        co_await engine::Finished(closing);
        page.callback(page);
    }
    // Copied before closing, since a listener may open the panel again, which clears `_pages`.
    const Pages shown(_pages.begin(), _pages.end());
    Close();
    OnRewardPanelComplete.Invoke(shown);
}

// --- A page appears ---

void UI_RewardPanelAuraManager::HideHint() {
    _tilting->SetActive(false);
    _tilting->Hide();
}

void UI_RewardPanelAuraManager::Reset(const Page& page) {
    for (SceneObject* each :
         {_newLevel.get(), &_txtTitle->object(), &_txtAmount->object(), &_glowEffectImage->object(),
          &_imgRewardController->object(), &_btnClaim->object(), &_taskPanel->object(),
          &_taskController->object(), _giftContainer.get(), &_imgGiftEffectGlow->object(),
          &_imgEffectGlow->object()}) {
        Hide(*each);
    }
    // The boxes keep their scale; only their container is scaled, so switching them off is enough.
    for (const auto& gift : _gifts) {
        gift->object().SetActive(false);
    }
    HideHint();
    // ClosePage fades the group itself rather than its object, so that fade is ended separately
    // before the opacity goes back to 1.
    engine::KillTweens(*_glowEffectImage);
    _glowEffectImage->SetOpacity(1);

    _txtTitle->SetText(page.title);
    _txtAmount->SetText(page.amount);
    _txtAmount->SetStyle(page.typeReward == RewardType::SILVER ? "silver" : "gold");
    _txtAmount->SetOpacity(1);
    _txtClaim->SetText(LangKeys::GetRandomClaimText());
    _imgRewardController->Show(page.typeReward, page.nameImage, page.animationItemData);
}

// Returns after about 0.4 s, while some pieces are still growing; the gift box needs until 1.25 s.
// A tap is therefore accepted before all of them have settled.
Routine UI_RewardPanelAuraManager::Present(const Page& page) {
    Reset(page);
    _animationManager->Open();
    _animationManager->HideAllIcons();
    Fade(*_fadePanel, 1, 0.15f);
    PlaySound(AUDIO_CLIPS::TASK_COMPLETE);
    co_await Seconds(0.2f);

    if (page.taskData) {
        _taskPanel->ShowPanel(*page.taskData, 1);
        Grow(_taskPanel->object(), 0.4f);
    } else {
        Grow(_txtTitle->object(), 0, 0.2f);
    }
    if (page.newLevel) {
        _txtNewLevel->SetText(std::to_string(*page.newLevel));
        Grow(*_newLevel, 0.3f);
    }
    if (page.indexGift) {
        engine::Animator* const gift = FindGift(*page.indexGift);
        gift->object().SetActive(true);
        gift->SetTrigger("state_0");
        _giftContainer->SetActive(true);
        // Turned back to 0 so that each new gift makes the full turn to 360 degrees. Its scale
        // starts from the 0 that Reset left.
        _giftContainer->SetLocalEuler(Vec3(0));
        engine::ScaleTo(*_giftContainer, Vec3(1), 0.5f).SetEase(Ease::OutBack).SetDelay(0.55f);
        engine::RotateTo(*_giftContainer, {0, 360, 0}, 0.5f)
            .SetEase(Ease::InOutQuad)
            .SetDelay(0.55f);
    } else {
        // With a gift, the cards and the confetti are held back until OpenGift.
        Grow(_imgRewardController->object());
        _confetti->Play();
    }
    if (page.showClaimButton) Grow(_btnClaim->object(), 0.2f);
    co_await Seconds(0.1f);
    Grow(_glowEffectImage->object());
    co_await Seconds(0.1f);

    if (page.taskBagItem) {
        _taskController->object().SetActive(true);
        _taskController->SetUpCard(page.taskBagItem, {});
        _taskController->HideForRewardScreen();
        _taskController->FadeIn(1, 0.5f);
    } else if (!page.indexGift && !page.amount.empty()) {
        // On a gift page the text would give the prize away, so OpenGift shows it. A task card
        // takes its place too.
        Grow(_txtAmount->object());
    }
    // Runs beside the wait for the tap and never ends by itself, so the handle is kept for
    // OpenGift to stop it.
    if (page.indexGift) _dancing = StartRoutine(DanceGift());
    // A closed gift without a claim button shows nothing to press, so it gets the hint even if the
    // page did not ask for it.
    const bool isClosedGift = page.indexGift && !page.showClaimButton;
    if (page.tapToContinue || isClosedGift) _tilting->SetActiveWithDelay(1);
}

// --- The gift box ---

engine::Animator* UI_RewardPanelAuraManager::FindGift(int index) const {
    const bool exists = index >= 0 && index < static_cast<int>(_gifts.size());
    return exists ? _gifts[static_cast<std::size_t>(index)].get() : nullptr;
}

// The first pulse comes after 3.4 s (2.2 + 0.4 + 0.8). Triggers go to all boxes, though only the
// page's own is active.
Routine UI_RewardPanelAuraManager::DanceGift() {
    co_await Seconds(2.2f);
    for (const auto& gift : _gifts) {
        gift->SetTrigger("state_1");
    }
    co_await Seconds(0.4f);
    PlaySound(AUDIO_CLIPS::TASK_BOX_LOOP);
    co_await Seconds(0.8f);
    constexpr float Wave = 3.3f;
    while (true) {
        // Each pulse grows from 0.3 to full size while fading out. The wait is as long as both
        // tweens, so they have ended when the next turn resets scale and opacity.
        SceneObject& glow = _imgGiftEffectGlow->object();
        glow.SetActive(true);
        glow.SetLocalScale(Vec3(0.3f));
        _imgGiftEffectGlow->SetOpacity(1);
        PlaySound(AUDIO_CLIPS::TASK_BOX_AURA);
        engine::ScaleTo(glow, Vec3(1), Wave).SetEase(Ease::OutCirc);
        Fade(*_imgGiftEffectGlow, 0, Wave).SetEase(Ease::OutCirc);
        co_await Seconds(Wave);
    }
}

Routine UI_RewardPanelAuraManager::OpenGift(const Page& page) {
    // Stopped before the glow is hidden, or the next pulse would bring it back over the open box.
    StopRoutine(_dancing);
    Hide(_imgGiftEffectGlow->object());
    PlaySound(AUDIO_CLIPS::TASK_BOX_REWARD);
    HideHint();
    for (const auto& gift : _gifts) {
        gift->SetTrigger("state_2");
    }
    co_await Seconds(0.3f);

    SceneObject& burst = _imgEffectGlow->object();
    burst.SetActive(true);
    burst.SetLocalEuler(Vec3(0));
    _imgEffectGlow->SetOpacity(1);
    engine::ScaleTo(burst, Vec3(1), 0.75f).SetEase(Ease::InOutQuad);
    engine::RotateTo(burst, {0, 0, 90}, 3).SetEase(Ease::InOutQuad);
    co_await Seconds(1.25f);

    // The burst reached full size after 0.75 s of the 1.25 s, so the box is swapped for the prize
    // behind it.
    _giftContainer->SetActive(false);
    if (!page.amount.empty()) {
        _txtAmount->object().SetActive(true);
        // Reset left the scale at 0. It must be 1 here, as the text appears by fading and not by
        // growing.
        _txtAmount->object().SetLocalScale(Vec3(1));
        _txtAmount->SetOpacity(0);
        Fade(*_txtAmount, 1, 1);
    }
    _imgRewardController->object().SetActive(true);
    _imgRewardController->object().SetLocalScale(Vec3(1));
    _confetti->Play();
    Fade(*_imgEffectGlow, 0, 0.75f).SetEase(Ease::InCirc);
    if (page.taskBagItem) _taskController->FadeOut(0.5f);
    // Time to look at the prize, since closing follows without another tap.
    co_await Seconds(2);
}

// --- A page closes ---

Routine UI_RewardPanelAuraManager::ClosePage(const Page& page) {
    PlaySound(AUDIO_CLIPS::ENERGY_PANEL_OPEN);
    HideHint();
    // Comes before anything shrinks, because the flight reads the position and size of the cards.
    const bool cardsTakeOff = Collect(page);
    Shrink(*_newLevel);
    Shrink(_txtTitle->object());
    co_await Seconds(0.05f);
    Shrink(_txtAmount->object());
    Shrink(_btnClaim->object(), 0.1f);
    Shrink(_taskPanel->object(), 0.3f);
    co_await Seconds(0.1f);
    // Cards that take off hide one by one with their icons; shrinking their container as well
    // would spoil that.
    if (!cardsTakeOff) Shrink(_imgRewardController->object());
    co_await Seconds(0.15f);
    engine::FadeTo(*_glowEffectImage, 0, 0.3f);
    co_await Seconds(0.15f);
    // Between pages the background stays dark. The addresses can be compared because `page` refers
    // into `_pages`; a copy would never match. If a page is added after this, its Present fades
    // the background in again.
    if (&page == &_pages.back()) Fade(*_fadePanel, 0, 0.3f);
    co_await Seconds(0.15f);
}

bool UI_RewardPanelAuraManager::Collect(const Page& page) {
    const bool isCoins =
        page.typeReward == RewardType::GOLD || page.typeReward == RewardType::SILVER;
    if (isCoins) FlyCoins(page);
    const bool cardsTakeOff = !isCoins && FlyItems(page);
    ShowNumbers(page.listUserStatisticInformation);
    return cardsTakeOff;
}

engine::Vec2 UI_RewardPanelAuraManager::GetImageRewardPosition() const {
    return _imgRewardController->GetComponent<engine::RectTransform>()->ScreenRect().Center();
}

void UI_RewardPanelAuraManager::FlyCoins(const Page& page) {
    const bool isGold = page.typeReward == RewardType::GOLD;
    SceneObject* holder =
        isGold ? _animationManager->GetGoldHolder() : _animationManager->GetSilverHolder();
    const auto* coins = holder ? holder->GetComponent<UI_CoinHolder>() : nullptr;
    // Without a holder no coins fly, but Collect still passes on the numbers.
    if (!coins) return;
    _animationManager->ResetValues();
    _animationManager->finalFade = 0.3f;
    _animationManager->finalScale = 0.7f;
    _animationManager->delayBetweenSameItems = 0.16f;
    _animationManager->StartAnimation(
        static_cast<int>(page.typeReward), *coins->GetCoinIcon(),
        {{.itemName = isGold ? "UI_IconGoldCoin" : "UI_IconSilverCoin",
          .sourcePosition = GetImageRewardPosition(),
          .amount = 5}},
        {.maxAmount = 10,
         .soundDelay = 0.6f,
         .originScale = Vec3(0.7f),
         .curveX = _animationCurveX,
         .curveY = _animationCurveY2,
         .time = 0.8f});
    holder->SetActive(true);
}

bool UI_RewardPanelAuraManager::FlyItems(const Page& page) {
    UI_AnimationRewardManager::Items items = page.animationItemData;
    if (items.empty()) return false;
    // The common start, used when the cards cannot serve. With seven icons and at most five cards,
    // FillGameObjects changes nothing and all seven leave from the centre.
    for (auto& item : items) {
        item.sourcePosition = GetImageRewardPosition();
    }
    // A pack has one card for the whole pack. With a single object inside the counts would match,
    // and the pack's picture would be taken for that object's card, so packs are excluded by type.
    const bool cardsTakeOff =
        page.typeReward != RewardType::ITEM_PACK && _imgRewardController->FillGameObjects(items);

    const float time = page.typeReward == RewardType::TRADED_OBJECTS ? 1.5f : 0.8f;
    _animationManager->ResetValues();
    _animationManager->finalFade = 0.3f;
    _animationManager->finalScale = 0.1f;
    _animationManager->StartAnimation(
        static_cast<int>(page.typeReward), *_animationManager->GetIconBag(), items,
        {.maxAmount = 10,
         .soundDelay = 0.6f,
         .originScale = Vec3(_imgRewardController->GetScaleForAnimatedImage()),
         .curveX = _animationCurveX,
         .curveY = _animationCurveY,
         .time = time});
    _animationManager->ShowIconBagWithScale(0.5f);
    // Uses the same items and time as the flight, so the bag stays until the last icon is due.
    _animationManager->HideIconBagWithScale(_animationManager->GetTotalTime(items, time), 0.5f);
    return cardsTakeOff;
}

void UI_RewardPanelAuraManager::StopAnimations() {
    auto* screen =
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::REWARD_PANEL_AURA);
    // Does nothing if the screen does not exist. Only the flying icons stop; the pages go on.
    if (screen)
        static_cast<UI_RewardPanelAuraManager*>(screen)->_animationManager->StopAnimations();
}
