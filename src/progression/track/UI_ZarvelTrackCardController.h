#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "data/bags/ZarvelTrackBagItem.h"

class Load2DObject;
class UI_ZarvelTrackColStkTexController;
class UI_ZarvelTrackManager;

namespace engine {
class Label;
class RectTransform;
class Visual;
} // namespace engine

// A step of the progression track: its level, what it gives, and whether the player has reached it.
// The step that has just been reached opens its lock, and then asks the screen for the reward.
class UI_ZarvelTrackCardController
    : public Qelm_UI_AbstractCardController<std::shared_ptr<ZarvelTrackBagItem>> {
public:
    void Fields(engine::FieldList& f) override;

    void SetUpCard(const std::shared_ptr<ZarvelTrackBagItem>& step, CardCallback callback) override;
    void OnReturnToPool() override;
    void SetZarvelTrackManager(UI_ZarvelTrackManager& manager) { _zarvelTrackManager = &manager; }

    bool IsUnlockCard() const { return _flagUnlockCard; } // the lock is opening, or open
    void StopUnlocking();
    void ShowCheckAnimation();

protected:
    void OnCreated() override;
    void MouseDown() override;

private:
    void UpdateData();
    void UpdateWay();
    void ShowReward();
    void SetTextDescription();
    engine::Routine Unlock();

    engine::Ref<engine::Label> _txtLevel, _txtDesc, _txtWelcome, _txtStar;
    engine::Ref<engine::SceneObject> _cardLocked, _cardChecked, _cardSelected; // one per status
    engine::Ref<engine::SceneObject> _imgLock, _imgChequed, _imgStar;
    engine::Ref<engine::RectTransform> _wayDone;
    engine::Ref<engine::Visual> _imgLockOpen;
    engine::Ref<engine::RectTransform> _lockOpenRect;
    engine::Vec2 _lockOpenRest{0};

    // One of these two shows the reward.
    engine::Ref<Load2DObject> _load2dObject;
    engine::Ref<UI_ZarvelTrackColStkTexController> _zarvelTrackColStkTexController;

    engine::Ref<UI_ZarvelTrackManager> _zarvelTrackManager;
    bool _flagUnlockCard = false;
    engine::RoutineHandle _unlocking;
};

struct UI_ZarvelTrackCardPool : Qelm_GenericObjectPool<UI_ZarvelTrackCardController> {
    UI_ZarvelTrackCardPool() : Qelm_GenericObjectPool(25) {}
};
