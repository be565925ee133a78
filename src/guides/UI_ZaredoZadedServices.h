#pragma once

#include "tutorials/UI_GenericServices.h"

class UI_ZaredoZadedReferences;

// Makes the steps that lead from the hub to the places where guides go on. It is a component of the
// same object as UI_ZaredoZadedReferences.
class UI_ZaredoZadedServices : public UI_GenericServices {
public:
    bool IsDone(TutorialMissionStepsId step) const override;
    std::unique_ptr<TutorialMissionGoAbstractStep> MakeStep(TutorialMissionStepsId step) override;
    UI_CommonReferences* commonReferences() const override;
};
