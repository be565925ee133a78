#pragma once

#include "engine/core/Component.h"

class ObjectRoomController;

// Draws a line around the object that is selected.
class ControlObjectOutline : public engine::Component {
protected:
    void OnStarted() override;

private:
    void OnObjectSelected(ObjectRoomController& object);
    void OnObjectUnselected();

    engine::Ref<ObjectRoomController> _objectSceneSelected;
};
