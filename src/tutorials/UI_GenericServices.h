#pragma once

#include "Scripts/Qelm_Framework/UI_TutorialHand.h"
#include "tutorials/TutorialMissionGoAbstractStep.h"
#include "tutorials/TutorialMissionStepsId.h"

class UI_CommonReferences;

// Serves the guides in one scene: knows which of their steps are done there already, makes the
// others, and shows the hand. Each scene with guides has one, found by Current().
class UI_GenericServices : public engine::Component {
public:
    static UI_GenericServices* Current(); // null: this scene has no guides

    virtual bool IsDone(TutorialMissionStepsId step) const = 0;
    // Null if the step has nothing to point at in this scene.
    virtual std::unique_ptr<TutorialMissionGoAbstractStep>
    MakeStep(TutorialMissionStepsId step) = 0;

    virtual UI_CommonReferences* commonReferences() const = 0;
    // Hides the hand if there is no object; with `to` it shows a drag from `target` to there.
    void ShowHand(const UI_TutorialHand::Place& target,
                  const UI_TutorialHand::Place& to = {}) const;
    void HideHand() const { ShowHand({}); }

protected:
    void OnCreated() override;
};
