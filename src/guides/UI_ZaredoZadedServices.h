#pragma once

#include "tutorials/UI_GenericServices.h"

class UI_ZaredoZadedReferences;

// What the hub has for guides: the way to where they take place. It stands beside the hub's
// references.
class UI_ZaredoZadedServices : public UI_GenericServices {
public:
    bool IsDone(TutorialMissionStepsId step) const override;
    std::unique_ptr<TutorialMissionGoAbstractStep> MakeStep(TutorialMissionStepsId step) override;
    UI_CommonReferences* commonReferences() const override;
};
