#include "guides/TutorialMissionGoStepLeaveZaredoZaded.h"

#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "startup/UI_ChooseAreaManager.h"
#include "tutorials/UI_GenericServices.h"

using StepLeave = TutorialMissionGoStepLeaveZaredoZaded;

void StepLeave::Start() {
    UI_ZaredoZadedScreen::OnZaredoZadedButtonClicked +=
        {this, &StepLeave::OnZaredoZadedButtonClicked};
    (_references.*_way.button)->SetInteractable(true);
    AtEnd([services = engine::Ref(UI_GenericServices::Current())] {
        if (services) services->HideHand();
    });
    engine::CallLater(*this, 0.5f, {this, &StepLeave::Point});
}

// The guide ends if the player goes to change his clothes.
void StepLeave::OnZaredoZadedButtonClicked(ZaredoZadedButtons button) {
    if (button == ZaredoZadedButtons::CHG_CLOTHES) Fail();
}

// Updates the hand again and again, since lists open and close.
void StepLeave::Point() {
    UI_GenericServices::Current()->ShowHand({Target()});
    engine::CallLater(*this, 0.1f, {this, &StepLeave::Point});
}

// If another list covers the button, the hand shows the way out of that list.
engine::SceneObject* StepLeave::Target() const {
    const UI_ChooseAreaManager& chooser = *_references.chooseAreaManager;
    if (chooser.isOpen() && _way.isThere) {
        if (chooser.isSearching()) return nullptr;
        for (const auto& card : chooser.cards()) {
            if (_way.isThere(card.itemData())) return &card.object();
        }
    }
    return &(_references.*_way.button)->object();
}
