/*
 * Opens the prize page once a completed task is reported. ReceiveTrama looks the task up in the
 * bag, and ShowPrize fills a page, waits, and hands it to the reward panel. When that page closes,
 * its callback raises OnCloseTaskRewardScreen, which lets ExperienceManager send the experience it
 * has held back.
 */
#include "tasks/UI_TaskRewardManager.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "progression/TaskFactory.h"
#include "progression/UI_RewardPanelAuraParameters.h"
#include "tasks/AbstractTaskManager.h"

ENGINE_COMPONENT(UI_TaskRewardManager);

using Page = UI_RewardPanelAuraParameters;

void UI_TaskRewardManager::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(this, IncomingTaskComplete::Id);
}

void UI_TaskRewardManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* complete = trama.As<IncomingTaskComplete>();
    if (!complete) return;
    const auto task = GameData::taskBag().GetItemById(complete->idInstance);
    if (task) {
        StartRoutine(ShowPrize(task, *complete));
    } else {
        Qelm_DebugConsole::ErrorLog("UI_TaskRewardManager:ReceiveTrama",
                                    "Task is not in bag, idInstance:" + complete->idInstance,
                                    "TASK_COMPLETE");
    }
}

// Both arguments are copies, because the message may be gone before the wait is over.
engine::Routine UI_TaskRewardManager::ShowPrize(std::shared_ptr<TaskBagItem> task,
                                                CompletedTask complete) {
    const auto& numbers = complete.listUserStatisticInformation;
    Page page{.typeReward = RewardType::SILVER,
              .title = Qelm_Utils::UpperCase(Qelm_Language::GetTextByKey("generic.label.reward")),
              .nameImage = {"UI_SilverCoins_" + std::to_string(complete.taskRewardIndex)},
              .listUserStatisticInformation = numbers,
              .tapToContinue = true,
              .indexGift = task->objCat->rewardStarType,
              .taskBagItem = task};
    // The first entry supplies the amount. An empty list has no front, so the page then keeps its
    // default.
    if (!numbers.empty()) page.amount = std::to_string(numbers.front().userStatisticVariation);
    // Holds the task itself, so listeners still get it if the bag has changed by the time the page
    // closes.
    const auto closed = [this, task](const Page&) {
        Close();
        OnCloseTaskRewardScreen.Invoke(task);
    };
    page.callback = {this, closed};

    // The factory gets the seconds since the request was sent, so the wait can allow for the time
    // the server took to answer.
    const float wait = TaskFactory::GetTimeToOpenPanelWithCurrentDelay(
        TypeOf(*task->objCat), AbstractTaskManager::GetDeltaTimeFromTramaReward());
    co_await engine::Seconds(wait);
    UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::REWARD_PANEL_AURA,
                                                    std::vector<Page>{page});
}
