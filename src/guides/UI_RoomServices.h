#pragma once

#include "tutorials/UI_GenericServices.h"

#include <vector>

class ObjectRoomController;

// Makes the steps of guides in rooms, and knows which are done. It is a component of the same
// object as CurrentRoom.
class UI_RoomServices : public UI_GenericServices {
public:
    bool IsDone(TutorialMissionStepsId step) const override;
    std::unique_ptr<TutorialMissionGoAbstractStep> MakeStep(TutorialMissionStepsId step) override;
    UI_CommonReferences* commonReferences() const override;

    static std::vector<ObjectRoomController*> ObjectsForStickers();
};
