/*
 * Keeps the services component of the current scene where the guides can find it, and passes their
 * requests to the scene's hand.
 */
#include "tutorials/UI_GenericServices.h"

#include "Scripts/Qelm_Framework/UI_CommonReferences.h"

static engine::Ref<UI_GenericServices>& Slot() {
    static engine::Ref<UI_GenericServices> slot;
    return slot;
}

UI_GenericServices* UI_GenericServices::Current() {
    return Slot();
}

void UI_GenericServices::OnCreated() {
    // The component created last takes the slot from the one before.
    Slot() = this;
}

void UI_GenericServices::ShowHand(const UI_TutorialHand::Place& target,
                                  const UI_TutorialHand::Place& to) const {
    const UI_CommonReferences* references = commonReferences();
    // A scene may lack the hand; then nothing is shown.
    if (!references || !references->hand) return;
    if (target.object) {
        references->hand->DragGameObject(target, to);
    } else {
        references->hand->Hide();
    }
}
