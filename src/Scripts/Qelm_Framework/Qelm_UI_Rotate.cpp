/*
 * Adds _speed to the z angle each frame; fmod keeps the sum within one turn either way.
 */
#include "Scripts/Qelm_Framework/Qelm_UI_Rotate.h"

#include "engine/core/Fields.h"

#include <cmath>

ENGINE_COMPONENT(Qelm_UI_Rotate);

void Qelm_UI_Rotate::Fields(engine::FieldList& f) {
    f("_speed", _speed);
}

void Qelm_UI_Rotate::OnUpdate() {
    _angle = std::fmod(_angle + _speed, 360.0f);
    object().SetLocalEuler({0, 0, _angle});
}
