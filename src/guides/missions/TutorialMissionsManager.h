#pragma once

#include "protocol/tasks/Tasks.h"
#include "tasks/AbstractTaskManager.h"

// The missions that follow the first steps of the tutorial. They are watched like the day's tasks;
// when one is done, its prize waits on the missions' screen.
class TutorialMissionsManager final : public AbstractTaskManager {
public:
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnTaskComplete(const Task& task) override;
    std::unique_ptr<AbstractTaskController> NewTaskController(const Task& task) override;

private:
    engine::Routine CreateTutorialMissions();
    void CommitTaskComplete(const Task& mission);
    static void OnCollected();
};
