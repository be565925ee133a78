/*
 * Flies reward icons from their sources to a target on the screen. StartAnimation stores the
 * settings of the flight and starts one FlyItem routine per item, which in turn launches a FlyIcon
 * for each unit of its amount. Icons come from a card pool and go back to it on landing or when
 * the panel is disabled. The settings, target position and animation number are shared by the
 * running routines, so a new flight also affects those that have not ended.
 */
#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_RectExtensions.h"
#include "Scripts/Qelm_Framework/UI_AnimationRewardItemCard.h"
#include "engine/core/World.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Groups.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>

ENGINE_COMPONENT(UI_AnimationRewardManager);

using engine::Vec2;
using engine::Vec3;

void UI_AnimationRewardManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_cardPool", _cardPool)("_containerMovingItems", _containerMovingItems);
    f("_temporalRect", _temporalRect)("_iconBag", _iconBag);
    f.InScene("_goldHolder", _goldHolder).InScene("_silverHolder", _silverHolder);
    f.InScene("_energyHolder", _energyHolder).InScene("_levelHolder", _levelHolder);
    f.InScene("_holderGoldCoins", _ownGold).InScene("_holderSilverCoins", _ownSilver);
    f.InScene("holderEnergy", _ownEnergy).InScene("holderExperience", _ownLevel);
    f("_defaultAnimationCurveX", _defaultAnimationCurveX);
    f("_defaultAnimationCurveY", _defaultAnimationCurveY);
}

// Running routines read these fields as they go, so a reset also changes icons that have yet to
// start.
void UI_AnimationRewardManager::ResetValues() {
    finalFade = 0;
    finalScale = 0.35f;
    delayBetweenSameItems = 0.3f;
    delayBetweenItems = 0.15f;
}

float UI_AnimationRewardManager::GetTotalTime(const Items& items, float timeAnimation) const {
    int largest = 0;
    for (const auto& item : items) {
        largest = std::max(largest, item.amount);
    }
    // With delays of 0.15 and 0.3, two items of amounts 3 and 5 and a flight of 1 second give 0.3
    // + 1.2 + 1 = 2.5 seconds. The largest amount is counted as if it belonged to the last item,
    // so the order does not matter.
    return delayBetweenItems * static_cast<float>(items.size()) +
           delayBetweenSameItems * static_cast<float>(largest - 1) + timeAnimation;
}

// --- Flights ---

void UI_AnimationRewardManager::StartAnimation(int typeReward, engine::SceneObject& target,
                                               const Items& items, const Flight& flight) {
    Open();
    HideAllIcons();
    // Marks the flights started before as outdated, so that their FlyItem routines do not hide the
    // icons of this one when they end.
    ++_animation;
    _typeReward = typeReward;
    _flight = flight;
    if (_flight.curveX.empty()) _flight.curveX = _defaultAnimationCurveX;
    if (_flight.curveY.empty()) _flight.curveY = _defaultAnimationCurveY;
    // A target without a RectTransform leaves the position of the previous flight in place.
    if (auto* rect = target.GetComponent<engine::RectTransform>()) {
        _targetPosition = rect->ScreenRect().Center();
    }
    float delay = 0;
    for (const auto& item : items) {
        StartRoutine(FlyItem(item, delay));
        delay += delayBetweenItems;
    }
    StartRoutine(PlaySound(flight.sound, flight.soundDelay));
}

engine::Routine UI_AnimationRewardManager::PlaySound(AUDIO_CLIPS sound, float delay) {
    co_await engine::Seconds(delay);
    AudioManager::Instance().Play(sound);
}

// Takes the item by value: the routine outlives the call, and a reference into the caller's list
// could dangle after the first wait.
engine::Routine UI_AnimationRewardManager::FlyItem(UI_AnimationRewardItemData item, float delay) {
    const int animation = _animation;
    co_await engine::Seconds(delay);
    const int most = _flight.maxAmount;
    // A negative maxAmount means no limit; otherwise an amount of 250 with a limit of 100 launches
    // 100 icons.
    for (int left = most >= 0 ? std::min(item.amount, most) : item.amount; left > 0; --left) {
        StartRoutine(FlyIcon(item));
        co_await engine::Seconds(delayBetweenSameItems);
    }
    // Gives the icon launched last its flight time and one more second before the holders are
    // hidden.
    co_await engine::Seconds(_flight.time);
    co_await engine::Seconds(1);
    if (animation == _animation) HideAllIcons(); // else a newer flight needs them
}

engine::Routine UI_AnimationRewardManager::FlyIcon(UI_AnimationRewardItemData item) {
    const engine::Ref<UI_AnimationRewardItemCard> card = &_cardPool->Get();
    engine::SceneObject& host = card->object();
    host.SetParent(_containerMovingItems);
    host.SetSiblingIndex(0); // behind the icons that are already flying
    host.SetLocalScale(_flight.originScale);
    co_await engine::EndOfFrame();

    if (item.itemToDeactivate) item.itemToDeactivate->SetActive(false);
    // No wait lies between this and the first placement in the loop, so the card is not drawn
    // where its last use left it.
    host.SetActive(true);
    card->SetUpCard(item.itemName, _typeReward, item.scale);
    auto& rect = *card->GetComponent<engine::RectTransform>();
    // finalScale is relative to the starting scale: 2 with 0.35 ends at 0.7.
    engine::ScaleTo(host, _flight.originScale * finalScale, _flight.time)
        .SetEase(engine::Ease::InQuint);
    if (auto* group = card->GetComponent<engine::OpacityGroup>()) {
        // A pooled card may still have the faded opacity of its last flight.
        group->SetOpacity(1);
        engine::FadeTo(*group, finalFade, _flight.time).SetEase(engine::Ease::InQuint);
    }

    // An empty curve, when the default is empty too, means steady movement.
    const auto progress = [](const engine::Curve& curve, float part) {
        return curve.empty() ? part : curve.At(part);
    };
    // A time of zero skips the loop and with it the division. _flight and _targetPosition are read
    // anew in each pass, so a newer StartAnimation redirects icons that are already in the air.
    for (float elapsed = 0; elapsed < _flight.time; elapsed += world().deltaTime()) {
        const float part = elapsed / _flight.time;
        // Separate progress for x and y bends the path: from (100, 100) to (500, 300), parts of
        // 0.5 and 0.8 give (300, 260).
        const Vec2 way(progress(_flight.curveX, part), progress(_flight.curveY, part));
        Qelm_RectExtensions::PlaceAtPixel(rect, item.sourcePosition +
                                                    (_targetPosition - item.sourcePosition) * way);
        co_await engine::NextFrame();
    }
    co_await engine::EndOfFrame();
    // Many frames have passed since the card was taken, so the reference is tested before use.
    if (card) _cardPool->ReturnToPool(*card);
}

// The flights end with the panel: returns their icons, which would stay in the air.
void UI_AnimationRewardManager::OnDisabled() {
    if (!_cardPool || !_containerMovingItems) return;
    for (auto* card : _containerMovingItems->GetComponentsBelow<UI_AnimationRewardItemCard>(true)) {
        _cardPool->ReturnToPool(*card);
    }
}

// --- Where they fly to ---

// Goes by the pivots, since the copy grows around its own when it shows a long number.
engine::SceneObject* UI_AnimationRewardManager::PlaceOver(const Target& own, const Target& copy) {
    // If either one is absent, the copy stays where it is and is still returned.
    if (own && copy) {
        Qelm_RectExtensions::PlaceAtPixel(
            *copy->GetComponent<engine::RectTransform>(),
            own->GetComponent<engine::RectTransform>()->ScreenPosition());
    }
    return copy;
}

// Takes its own copy of the list, because each source position is overwritten with that of
// _temporalRect.
void UI_AnimationRewardManager::ShowBagItems(Items items, float scaleInit, float time) {
    for (auto& item : items) {
        item.sourcePosition =
            _temporalRect->GetComponent<engine::RectTransform>()->ScreenPosition();
    }
    constexpr int Objects = 2; // the kind of reward
    StartAnimation(
        Objects, *GetIconBag(), items,
        {.maxAmount = 100, .soundDelay = 0.6f, .originScale = Vec3(scaleInit), .time = time});
    // Must follow StartAnimation, which hides all icons, the bag included. The hiding is delayed
    // by the total time, so the bag stays until the icons have arrived.
    ShowIconBagWithScale(0.5f);
    HideIconBagWithScale(GetTotalTime(items, time), 0.5f);
}

void UI_AnimationRewardManager::HideAllIcons() {
    for (const auto& icon : {_iconBag, _goldHolder, _silverHolder, _energyHolder, _levelHolder}) {
        if (icon) icon->SetActive(false);
    }
}

void UI_AnimationRewardManager::ShowIconBagWithScale(float time) {
    // A hiding left from an earlier call would otherwise switch off the bag that is being shown
    // now.
    StopRoutine(_bagHiding);
    _bagScale.Kill();
    _iconBag->SetActive(true);
    _iconBag->SetLocalScale(Vec3(1));
    _bagScale = engine::ScaleTo(*_iconBag, Vec3(1.3f), time);
    _bagScale.SetEase(engine::Ease::OutExpo);
}

void UI_AnimationRewardManager::HideIconBagWithScale(float delay, float time) {
    // Kept so that ShowIconBagWithScale can stop it while it waits.
    _bagHiding = StartRoutine(HideIconBag(delay, time));
}

engine::Routine UI_AnimationRewardManager::HideIconBag(float delay, float time) {
    co_await engine::Seconds(delay);
    _bagScale.Kill();
    _bagScale = engine::ScaleTo(*_iconBag, Vec3(1), time);
    _bagScale.SetEase(engine::Ease::OutExpo);
    // Lets the shrinking finish before the bag disappears.
    co_await engine::Seconds(time);
    _iconBag->SetActive(false);
}
