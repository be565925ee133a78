#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

#include <string_view>

class UI_TutorialHand;

namespace engine {
class Animator;
}

// The presenter and the hand that lead newcomers, in rooms and in the hub. A scene may lack either.
class UI_CommonReferences : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    engine::Ref<engine::Animator> presenterAnimator; // animates the figure that speaks the messages
    engine::Ref<UI_TutorialHand> hand;

    void SetPresenterAnimation(std::string_view animation);
};
