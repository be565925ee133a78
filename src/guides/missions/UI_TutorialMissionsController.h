#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "data/bags/TaskBagItem.h"

class Load2DObject;

namespace engine {
class Label;
} // namespace engine

// The card of a tutorial mission. Its button starts the guide to the mission, stops that guide, or
// collects the prize. After that, the mission is ticked off.
class UI_TutorialMissionsController
    : public Qelm_UI_AbstractCardController<std::shared_ptr<TaskBagItem>> {
public:
    void Fields(engine::FieldList& f) override;

    void SetUpCard(const std::shared_ptr<TaskBagItem>& mission, CardCallback callback) override;
    void UpdateProps(); // call it when the mission or the running guide has changed

    engine::Button* GetButton() const; // the visible one; null once the prize is collected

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
