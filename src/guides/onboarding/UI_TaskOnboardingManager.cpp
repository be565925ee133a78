/*
 * Runs the panel that lists the onboarding's tasks. It stores no progress: GetListElements works
 * the cards out from the step's id in GameData, so the list follows the record whenever it is
 * asked for.
 */
#include "guides/onboarding/UI_TaskOnboardingManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "data/GameData.h"
#include "data/catalogs/TagUtils.h"
#include "data/players/UserInformation.h"
#include "engine/ui/Button.h"
#include "progression/TaskFactory.h"

#include <algorithm>
#include <array>

ENGINE_COMPONENT(UI_TaskOnboardingManager);

void UI_TaskOnboardingManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_taskCardPool", _taskCardPool)("_btnClose", _btnClose);
}

void UI_TaskOnboardingManager::OnStarted() {
    _btnClose->Clicked += {this, &UI_TaskOnboardingManager::Close};
}

void UI_TaskOnboardingManager::Open() {
    AudioManager::Instance().Play(AUDIO_CLIPS::TASK_PANEL_OPEN);
    ShowObjects();
    FadeInCards(0.08f, 0.5f);
    Qelm_UI_AbstractUIElementWithScroll::Open();
}

void UI_TaskOnboardingManager::Close() {
    Qelm_UI_AbstractUIElementWithScroll::Close();
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
}

// Goes through the tasks in the order of the story and stops at the one that the current step
// begins or ends. Tasks passed on the way count as complete. If none matches, the cards made so
// far are dropped: "collectBubble" gives an empty list.
std::vector<OnboardingTaskCardData> UI_TaskOnboardingManager::GetListElements() {
    using enum OnboardingTaskCardData::ONBOARDING_TASK_STATE;
    struct Task {
        std::string_view begins, ends; // the steps that begin the task and collect its prize
        const char* text;
        std::string icon;
    };
    // The order matters: whatever stands before the current task is shown as done.
    const std::array<Task, 3> tasks = {{
        {"placeFirstItems", "placeFirstItemsCollectReward",
         "onboarding.taskMessage.placeAllYourItems", TagUtils::GetTagImageInAtlas(0)},
        {"buyItem", "placeItemBoughtCollectReward", "onboarding.taskMessage.placeAnotherItem",
         TagUtils::GetTagImageInAtlas(2)},
        {"collectWood", "placeItemCraftedCollectReward", "onboarding.taskMessage.craftAnItem",
         TaskFactory::GetTaskIcon(17, 0)},
    }};
    const std::string& step = GameData::userInformation().onboardingStatus.onboardingID;
    std::vector<OnboardingTaskCardData> cards;
    for (const Task& task : tasks) {
        const bool isCurrent = step == task.begins || step == task.ends;
        const auto state = !isCurrent ? COMPLETE : step == task.begins ? GO : COLLECT;
        // Inserting at the front puts the current task on top. For "buyItem" the first task goes
        // in as COMPLETE, then the second as GO above it, and the third is left out.
        cards.insert(cards.begin(), {state, Qelm_Language::GetTextByKey(task.text), task.icon});
        if (isCurrent) return cards;
    }
    return {};
}
