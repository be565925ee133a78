#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <vector>

namespace engine {
class RectTransform;
}

// A curtain of leaves, behind which one screen gives way to another. Its user opens and closes it,
// and changes the screens between the two effects.
class UI_LeavesEffectManager : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::LEAVES_EFFECT; }

    // Each stops a running effect, whose event is then not raised.
    void StartEffectIn();
    void StartEffectOut();

    engine::Event<> OnEffectInComplete; // the leaves cover the screen
    engine::Event<> OnEffectOutComplete;

protected:
    void OnStarted() override;

private:
    void Start(engine::Routine effect);
    engine::Routine EffectIn();
    engine::Routine EffectOut();

    std::vector<engine::Ref<engine::RectTransform>> _leaves;
    std::vector<engine::Ref<engine::RectTransform>> _startPositions; // off screen, one per leaf
    std::vector<engine::Vec2> _finalPositions;                       // where each leaf rests
    engine::RoutineHandle _effect;
};
