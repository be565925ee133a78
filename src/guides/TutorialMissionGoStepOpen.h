#pragma once

#include "data/ItemType.h"
#include "engine/core/Callback.h"
#include "guides/TutorialMissionGoAbstractRoomStep.h"
#include "tutorials/TutorialMissionStepsId.h"

class Qelm_TabManager;

// An intermediate step of a guide: the player opens or closes a panel, or chooses a tab. The hand
// points at the button until that has happened.
class TutorialMissionGoStepOpen : public TutorialMissionGoAbstractRoomStep {
public:
    static std::unique_ptr<TutorialMissionGoAbstractStep> Make(TutorialMissionStepsId step);

protected:
    void OnStart() override { _begin(*this); }

private:
    using Begin = void (*)(TutorialMissionGoStepOpen& self);
    TutorialMissionGoStepOpen(UI_ElementType ownPanel, Begin begin)
        : TutorialMissionGoAbstractRoomStep(ownPanel), _begin(begin) {}

    void OpenPanel(engine::Button* button, UI_ElementType panel);
    void OpenBag();
    void OpenFan(engine::Button* icon, engine::Event<>& opened);
    void OpenStoreOnStickers();
    void CloseStore();
    void LockStoreToObjects();
    void LoveRoom();
    void SelectTab(Qelm_TabManager& tabs, ItemType tab);
    void SelectBagTab(ItemType tab);
    void SelectStoreTab(ItemType tab);

    void OnPanel(Qelm_UI_AbstractElement&) { Complete(); }
    void OnBag(ItemType) { Complete(); }
    void OnTab(int tab);
    void OnFan();

    Begin _begin;
    int _tab = 0;
};
