#pragma once

#include "Scripts/Qelm_Framework/AUDIO_CLIPS.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "engine/core/Math.h"

#include <string>
#include <vector>

struct UI_AnimationRewardItemCardPool;

// One rewarded item: how many icons fly, and from where on the screen (pixels).
struct UI_AnimationRewardItemData {
    std::string itemName; // its picture's key
    engine::Vec2 sourcePosition{0};
    int amount = 1;
    engine::Vec2 scale{1};
    engine::Ref<engine::SceneObject> itemToDeactivate =
        nullptr; // hidden when its first icon starts
};

// Flies the icons of received items to the bag, or to a counter of the top bar. Each icon follows
// one curve across the screen and one up or down.
//
// A second animation redirects the icons that are still in the air.
class UI_AnimationRewardManager : public Qelm_UI_AbstractElement {
public:
    using Items = std::vector<UI_AnimationRewardItemData>;
    struct Flight {
        int maxAmount = -1; // the most icons for one item; -1: no limit
        AUDIO_CLIPS sound = AUDIO_CLIPS::COLLECT_REWARD;
        float soundDelay = 0;
        engine::Vec3 originScale{1};
        engine::Curve curveX, curveY; // empty: the panel's default curves
        float time = 1;               // seconds
    };

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::ANIMATION_REWARD; }

    // Hides the bag and all counters first, so show the target after this call.
    void StartAnimation(int typeReward, engine::SceneObject& target, const Items& items,
                        const Flight& flight);
    void StopAnimations() { _flight.time = 0; }

    // Flies the items from the panel's middle to the bag, which is shown and grows meanwhile.
    void ShowBagItems(Items items, float scaleInit = 0.7f, float time = 0.9f);

    // Settings for the next animations. ResetValues restores the values that are written here.
    float finalFade = 0;
    float finalScale = 0.35f; // relative to the scale at the start
    float delayBetweenSameItems = 0.3f;
    float delayBetweenItems = 0.15f;
    void ResetValues();
    float GetTotalTime(const Items& items, float timeAnimation) const;

    // These return copies, each placed exactly over the scene's own icon, which may be covered.
    engine::SceneObject* GetIconBag() const { return PlaceOver(_roomIconBag, _iconBag); }
    void SetRoomIconBag(engine::SceneObject* iconBag) { _roomIconBag = iconBag; }
    engine::SceneObject* GetGoldHolder() const { return PlaceOver(_ownGold, _goldHolder); }
    engine::SceneObject* GetSilverHolder() const { return PlaceOver(_ownSilver, _silverHolder); }
    engine::SceneObject* GetEnergyHolder() const { return PlaceOver(_ownEnergy, _energyHolder); }
    engine::SceneObject* GetLevelHolder() const { return PlaceOver(_ownLevel, _levelHolder); }
    void HideAllIcons();
    void ShowIconBagWithScale(float time);
    void HideIconBagWithScale(float delay, float time);

protected:
    void OnStarted() override { HideAllIcons(); }
    void OnDisabled() override;

private:
    using Target = engine::Ref<engine::SceneObject>;
    static engine::SceneObject* PlaceOver(const Target& own, const Target& copy);
    engine::Routine FlyItem(UI_AnimationRewardItemData item, float delay);
    engine::Routine FlyIcon(UI_AnimationRewardItemData item);
    engine::Routine PlaySound(AUDIO_CLIPS sound, float delay);
    engine::Routine HideIconBag(float delay, float time);

    engine::Ref<UI_AnimationRewardItemCardPool> _cardPool;
    engine::Ref<engine::SceneObject> _containerMovingItems, _temporalRect;
    Target _iconBag, _goldHolder, _silverHolder, _energyHolder, _levelHolder;
    Target _roomIconBag, _ownGold, _ownSilver, _ownEnergy, _ownLevel;
    engine::Curve _defaultAnimationCurveX, _defaultAnimationCurveY;

    Flight _flight;
    engine::Vec2 _targetPosition{0}; // pixels
    int _typeReward = 0;
    int _animation = 0; // counts flights, so that an old one doesn't hide the icons of a newer one
    engine::Tween _bagScale;
    engine::RoutineHandle _bagHiding; // stopped when more items fly to the bag
};
