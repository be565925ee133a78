/*
 * Fills the panel with a task's icon and title, then lets the tick pop in after a delay that the
 * caller chooses.
 */
#include "progression/UI_RewardPanelTask.h"

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "engine/core/Tween.h"
#include "engine/ui/Label.h"
#include "progression/UI_RewardPanelAuraParameters.h"

ENGINE_COMPONENT(UI_RewardPanelTask);

void UI_RewardPanelTask::Fields(engine::FieldList& f) {
    f("_imgIcon", _imgIcon)("_actionTitle", _actionTitle)("_imgTaskComplete", _imgTaskComplete);
}

void UI_RewardPanelTask::ShowPanel(const UI_RewardPanelTaskData& task, float secondsToTick) {
    object().SetActive(true);
    _imgIcon->Load(task.nameIconTask);
    _actionTitle->SetText(task.nameTask);
    // A tween still pending from an earlier call would go on scaling the tick after the reset to
    // zero.
    engine::KillTweens(*_imgTaskComplete);
    _imgTaskComplete->SetLocalScale(engine::Vec3(0));
    engine::ScaleTo(*_imgTaskComplete, engine::Vec3(1), 0.5f)
        .SetEase(engine::Ease::OutBack)
        .SetDelay(secondsToTick);
}
