#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "guides/missions/UI_TutorialMissionsController.h"

class Qelm_TabManager;

// The missions of the tutorial, the easy ones first, the others on a second tab. Until the first
// four are complete, a hand leads the player here whenever nothing else is open.
class UI_TutorialMissionsManager
    : public Qelm_UI_AbstractUIElementWithScroll<UI_TutorialMissionsController>,
      public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::TUTORIAL_MISSIONS; }
    void Open() override;
    void Close() override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    const Qelm_TabManager& GetTabManager() const { return *_tabManager; }
    // The card of the mission with this id; null while it isn't shown.
    UI_TutorialMissionsController* GetCardByIdItem(int idItem) const;

protected:
    void OnStarted() override;

    std::vector<std::shared_ptr<TaskBagItem>> GetListElements() override;
    Pool& cardPool() override { return *_tutorialMissionPool; }

private:
    void OnTabSelected(int index);
    void ShowFromTheFirstOpen();
    void UpdateMarks();
    void ShowWhatIsDone();
    void OnPrizeClosed();
    engine::Routine SayThatAllAreComplete();
    engine::Routine KeepShowingTheFirst();

    engine::Ref<UI_TutorialMissionsPool> _tutorialMissionPool;
    engine::Ref<Qelm_TabManager> _tabManager;
    engine::Ref<engine::Button> _btnClose;
    engine::RoutineHandle _saying;
    inline static int _indexTab = 0;
};
