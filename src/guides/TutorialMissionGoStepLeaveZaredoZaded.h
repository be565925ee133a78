#pragma once

#include "startup/UI_ZaredoZadedReferences.h"
#include "tutorials/TutorialMissionGoAbstractStep.h"

struct RoomInformation;

// From the hub to a place: by its button, and for homes and public rooms by the first fitting room
// of any list that is open. The next scene ends the step.
class TutorialMissionGoStepLeaveZaredoZaded : public TutorialMissionGoAbstractStep {
public:
    struct Way {
        engine::Ref<engine::Button> UI_ZaredoZadedReferences::*button;
        bool (*isThere)(const RoomInformation& room) = nullptr; // null: the button leads there
    };

    TutorialMissionGoStepLeaveZaredoZaded(UI_ZaredoZadedReferences& references, const Way& way)
        : _references(references), _way(way) {}
    void Start() override;

private:
    void OnZaredoZadedButtonClicked(ZaredoZadedButtons button);
    void Point();
    engine::SceneObject* Target() const;

    UI_ZaredoZadedReferences& _references;
    Way _way;
};
