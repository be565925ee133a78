#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

class Load2DObject;
struct UI_RewardPanelTaskData;

namespace engine {
class Label;
}

// Shows the task that earned the prize, with a tick that pops up beside it.
class UI_RewardPanelTask : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void ShowPanel(const UI_RewardPanelTaskData& task, float secondsToTick);

private:
    engine::Ref<Load2DObject> _imgIcon;
    engine::Ref<engine::Label> _actionTitle;
    engine::Ref<engine::SceneObject> _imgTaskComplete;
};
