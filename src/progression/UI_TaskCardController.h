#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "data/bags/TaskBagItem.h"

class Load2DObject;

namespace engine {
class Label;
class Picture;
} // namespace engine

// One of the player's tasks: what there is to do, the gift for doing it, and a button that asks the
// server for another task instead.
class UI_TaskCardController : public Qelm_UI_AbstractCardController<std::shared_ptr<TaskBagItem>> {
public:
    void Fields(engine::FieldList& f) override;

    // The card is hidden until it fades in.
    void SetUpCard(const std::shared_ptr<TaskBagItem>& task, CardCallback callback) override;
    const std::shared_ptr<TaskBagItem>& currentTask() const { return itemData(); }

    void UpdateProps();         // call it when the task has changed
    void HideForRewardScreen(); // shows only the task, ticked off

    static constexpr float TimeFade = 0.5f;

protected:
    void OnCreated() override;

private:
    void OnTaskRellorable();

    engine::Ref<engine::Picture> _imgRewardGift;
    engine::Ref<engine::Button> _btnRellorable;
    engine::Ref<engine::Label> _txtTaskToDo;
    engine::Ref<Load2DObject> _load2DObject;
    engine::Ref<engine::SceneObject> _imgTaskComplete;
};
