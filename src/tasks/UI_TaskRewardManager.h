#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "protocol/tasks/Tasks.h"

// Shows the prize for a task of the day, a gift with silver, on the prize screen. It waits until
// the player has seen what he did.
class UI_TaskRewardManager : public Qelm_UI_AbstractElement, public IReceiveTrama {
public:
    // Raised when the page with the prize has closed.
    inline static engine::Event<const std::shared_ptr<TaskBagItem>&> OnCloseTaskRewardScreen;

    void Fields(engine::FieldList&) override {} // it has nothing of its own to show
    UI_ElementType elementType() const override { return UI_ElementType::TASK_REWARD_PANEL; }

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;

private:
    engine::Routine ShowPrize(std::shared_ptr<TaskBagItem> task, CompletedTask complete);
};
