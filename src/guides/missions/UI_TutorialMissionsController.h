#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "data/bags/TaskBagItem.h"

class Load2DObject;

namespace engine {
class Label;
} // namespace engine

// A mission of the tutorial: a button leads to where it is done, stops leading there, or collects
// its prize. A mission whose prize has been collected is ticked off.
class UI_TutorialMissionsController
    : public Qelm_UI_AbstractCardController<std::shared_ptr<TaskBagItem>> {
public:
    void Fields(engine::FieldList& f) override;

    void SetUpCard(const std::shared_ptr<TaskBagItem>& mission, CardCallback callback) override;
    void UpdateProps(); // the mission has changed, or who is led

    engine::Button* GetButton() const; // what there is to be pressed; null: nothing any more

protected:
    void OnCreated() override;

private:
    void OnTutorialGo();
    void OnCollect();
    void OnStopCurrentMission();

    engine::Ref<engine::Button> _btnGo, _btnCollect, _btnRunning;
    engine::Ref<engine::Label> _txtTaskToDo;
    engine::Ref<Load2DObject> _load2DObject;
    engine::Ref<engine::SceneObject> _imgTaskComplete;
};

struct UI_TutorialMissionsPool : Qelm_GenericObjectPool<UI_TutorialMissionsController> {
    UI_TutorialMissionsPool() : Qelm_GenericObjectPool(8) {}
};
