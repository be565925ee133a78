#include "Scripts/Qelm_Framework/UI_CommonReferences.h"

#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_TutorialHand.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"

void UI_CommonReferences::Fields(engine::FieldList& f) {
    f.Optional("presenterAnimator", presenterAnimator).Optional("tutorialPopUp", tutorialPopUp);
    f.Optional("hand", hand).Optional("btnNextStep", btnNextStep);
    f.Optional("arrowTutorial", arrowTutorial).Optional("fadePanel", fadePanel);
}

void UI_CommonReferences::SetPresenterAnimation(std::string_view animation) {
    if (presenterAnimator) presenterAnimator->Play(animation);
}
