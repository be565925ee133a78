#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

#include <string_view>

class UI_MsgPanelManager;
class UI_TutorialHand;

namespace engine {
class Animator;
class Button;
} // namespace engine

// What rooms and hub both have for guided scenes. What the scene does not have is left out.
class UI_CommonReferences : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    engine::Ref<engine::Animator> presenterAnimator; // who speaks the messages
    engine::Ref<UI_MsgPanelManager> tutorialPopUp;   // in which they stand
    engine::Ref<UI_TutorialHand> hand;
    engine::Ref<engine::Button> btnNextStep;
    engine::Ref<engine::SceneObject> arrowTutorial, fadePanel;

    void SetPresenterAnimation(std::string_view animation);
};
