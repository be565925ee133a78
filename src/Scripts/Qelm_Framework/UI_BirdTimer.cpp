/*
 * Keeps a time label on the screen just below an object of the world. StartTimer shows the label
 * and stores the target and the main camera, and OnLateUpdate then projects a point one unit under
 * the target onto the screen. The text changes only through SetTime.
 */
#include "Scripts/Qelm_Framework/UI_BirdTimer.h"

#include "Scripts/Qelm_Framework/Qelm_RectExtensions.h"
#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "engine/core/Fields.h"
#include "engine/render/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"

ENGINE_COMPONENT(UI_BirdTimer);

void UI_BirdTimer::Fields(engine::FieldList& f) {
    f("_container", _container)("_txtTimer", _txtTimer);
}

void UI_BirdTimer::OnStarted() {
    SetOpen(_isOpen); // StartTimer may have been called before the first frame
}

void UI_BirdTimer::SetOpen(bool open) {
    _isOpen = open;
    _container->SetActive(open);
}

void UI_BirdTimer::StartTimer(std::int64_t milliseconds, engine::SceneObject& target) {
    Show();
    _camera = engine::Camera::Main(world());
    _targetPosition = &target;
    SetTime(milliseconds);
}

void UI_BirdTimer::SetTime(std::int64_t milliseconds) {
    constexpr std::int64_t Day = 86'400'000;
    // The remainder drops whole days: 90,000,000 ms, which is 25 hours, leaves 3,600,000 ms, so
    // one hour is shown.
    _txtTimer->SetText(Qelm_TimeUtils::GetFormattedTimeWithDay(milliseconds % Day));
}

void UI_BirdTimer::OnLateUpdate() {
    // Before StartTimer there is neither a target nor a camera to follow.
    if (!_isOpen || !_targetPosition || !_camera) return;
    const engine::Vec3 below = _targetPosition->position() - engine::Vec3(0, 1, 0);
    const engine::Vec3 seen = _camera->WorldToScreen(below);
    _container->SetActive(seen.z > 0); // a point behind the camera has screen coordinates, too
    Qelm_RectExtensions::PlaceAtPixel(*GetComponent<engine::RectTransform>(), engine::Vec2(seen));
}
