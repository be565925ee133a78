#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

#include <string_view>

class UI_TutorialHand;

namespace engine {
class Animator;
}

// What rooms and hub both have for guided scenes. What the scene does not have is left out.
class UI_CommonReferences : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    engine::Ref<engine::Animator> presenterAnimator; // who speaks the messages
    engine::Ref<UI_TutorialHand> hand;

    void SetPresenterAnimation(std::string_view animation);
};
