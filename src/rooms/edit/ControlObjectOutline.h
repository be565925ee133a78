/*
 * Declares a component that remembers the outlined object between two selection events; the
 * reference is null while nothing is outlined, and the colour is a configurable field.
 */
#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"

class ObjectRoomController;

// Draws a line around the object that is selected.
class ControlObjectOutline : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnStarted() override;

private:
    void OnObjectSelected(ObjectRoomController& object);
    void OnObjectUnselected();

    engine::Color color;
    engine::Ref<ObjectRoomController> _objectSceneSelected;
};
