#pragma once

#include "startup/UI_ZaredoZadedReferences.h"
#include "tutorials/TutorialMissionGoAbstractStep.h"

struct RoomInformation;

// Leads from the hub to a place: to its button, and for homes and public rooms to the first
// suitable room of the list that is open. The next scene ends the step.
class TutorialMissionGoStepLeaveZaredoZaded : public TutorialMissionGoAbstractStep {
public:
    struct Way {
        engine::Ref<engine::Button> UI_ZaredoZadedReferences::*button;
        // Whether a room in the list is a suitable one. Null: the button itself leads to the place.
        bool (*isThere)(const RoomInformation& room) = nullptr;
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
