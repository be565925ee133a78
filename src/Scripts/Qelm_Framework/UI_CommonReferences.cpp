/*
 * Binds the presenter and the hand from the scene and plays the presenter's animations by name, or
 * nothing without a presenter.
 */
#include "Scripts/Qelm_Framework/UI_CommonReferences.h"

#include "Scripts/Qelm_Framework/UI_TutorialHand.h"
#include "engine/animation/Animator.h"

void UI_CommonReferences::Fields(engine::FieldList& f) {
    f.InScene("presenterAnimator", presenterAnimator).InScene("hand", hand);
}

void UI_CommonReferences::SetPresenterAnimation(std::string_view animation) {
    if (presenterAnimator) presenterAnimator->Play(animation);
}
