/*
 * Blinks a target by counting frames in OnUpdate, while direct showing, hiding or switching first
 * cancels a pending delayed start.
 */
#include "Scripts/Qelm_Framework/Qelm_UI_Tilting.h"

#include "engine/core/Fields.h"

ENGINE_COMPONENT(Qelm_UI_Tilting);

void Qelm_UI_Tilting::Fields(engine::FieldList& f) {
    f("_target", _target);
}

void Qelm_UI_Tilting::OnStarted() {
    _target->SetActive(false);
}

void Qelm_UI_Tilting::SetActive(bool active) {
    _delayed.Kill();
    _active = active;
}

void Qelm_UI_Tilting::SetActiveWithDelay(float delay) {
    _delayed.Kill();
    _delayed = engine::CallLater(*this, delay, {this, &Qelm_UI_Tilting::Activate});
}

void Qelm_UI_Tilting::SetVisible(bool visible) {
    _delayed.Kill();
    _target->SetActive(visible);
}

void Qelm_UI_Tilting::OnUpdate() {
    if (!_active) return;
    ++_counter;
    if (_counter % 22 == 0) {
        _target->SetActive(true);
    } else if (_counter % 37 == 0) {
        // With the counter back at 0, the next show comes 22 frames later. Deactivation leaves
        // both the counter and the target as they are.
        _target->SetActive(false);
        _counter = 0;
    }
}
