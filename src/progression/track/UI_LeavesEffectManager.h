#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <vector>

namespace engine {
class RectTransform;
}

// A curtain of leaves, behind which one screen gives way to another. Who uses it opens and closes
// it, and changes the screens between the two effects.
class UI_LeavesEffectManager : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::LEAVES_EFFECT; }

    // Each ends the effect that is under way, of which nobody hears any more.
    void StartEffectIn();
    void StartEffectOut();

    engine::Event<> OnEffectInComplete; // nothing else is to be seen
    engine::Event<> OnEffectOutComplete;

protected:
    void OnStarted() override;

private:
    void Start(engine::Routine effect);
    engine::Routine EffectIn();
    engine::Routine EffectOut();

    std::vector<engine::Ref<engine::RectTransform>> _leaves;         // where they rest
    std::vector<engine::Ref<engine::RectTransform>> _startPositions; // outside, one for each leaf
    std::vector<engine::Vec2> _finalPositions;
    engine::RoutineHandle _effect;
};
