/*
 * Ties the day's tasks to the scrolling base class, which gets the tasks from GetListElements and
 * their cards from cardPool, while OnTaskUpdate passes on later changes.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "progression/UI_TaskCardController.h"
#include "tasks/TaskManager.h"

// A type of its own, so that the pool has a plain name to be registered under as a component.
struct UI_TaskCardPool : Qelm_GenericObjectPool<UI_TaskCardController> {
    UI_TaskCardPool() : Qelm_GenericObjectPool(3) {}
};

// Shows the day's tasks. While it is open it follows the server's changes to them.
class UI_TaskManager : public Qelm_UI_AbstractUIElementWithScroll<UI_TaskCardController> {
public:
    // Open sets it and Close leaves it set.
    inline static bool flagHasBeenOpened = false; // since the program started

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::TASK_PANEL; }
    void Open() override;
    void Close() override;
    bool ForceClose() const override { return true; }

protected:
    void OnStarted() override;

    // A fresh list in the order of the bag, finished tasks included.
    std::vector<std::shared_ptr<TaskBagItem>> GetListElements() override;
    Pool& cardPool() override { return *_taskCardPool; }

private:
    using Task = std::shared_ptr<TaskBagItem>;

    UI_TaskCardController* GetCard(const TaskBagItem& task) const; // null: not shown
    void OnTaskUpdate(const Task& task, TaskManager::TaskUpdate update, int indexInBag);
    void ShowTasks();

    // Fields lists these references by name. OnStarted uses _btnClose unchecked, so it must be set
    // by then.
    engine::Ref<UI_TaskCardPool> _taskCardPool;
    engine::Ref<engine::SceneObject> _txtComeTomorrow;
    engine::Ref<engine::Button> _btnClose;
};
