#pragma once

#include "Scripts/Qelm_Framework/UI_TutorialHand.h"
#include "tutorials/TutorialMissionGoAbstractStep.h"
#include "tutorials/TutorialMissionStepsId.h"

class UI_CommonReferences;

// What a scene has for guides: it knows which of their steps are done there already, makes the
// others, and has the hand. Each scene with guides has one, found by Current().
class UI_GenericServices : public engine::Component {
public:
    static UI_GenericServices* Current(); // null: nobody is guided here

    virtual bool IsDone(TutorialMissionStepsId step) const = 0;
    // Null: there is nothing that it could point at here.
    virtual std::unique_ptr<TutorialMissionGoAbstractStep>
    MakeStep(TutorialMissionStepsId step) = 0;

    virtual UI_CommonReferences* commonReferences() const = 0;
    // Without an object it hides; with a second place it drags the first there.
    void ShowHand(const UI_TutorialHand::Place& target,
                  const UI_TutorialHand::Place& to = {}) const;
    void HideHand() const { ShowHand({}); }

protected:
    void OnCreated() override;
};
