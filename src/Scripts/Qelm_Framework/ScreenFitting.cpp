/*
 * Fits rectangles to the real screen by changing their anchors, sizes or scales. The components
 * that go by the aspect ratio work in OnCreated and interpolate through Qelm_Utils, which clamps,
 * so a screen beyond the configured range gets the result of the nearer end. Those that go by the
 * canvas, the notch or their own other dimension work in OnStarted. Nothing here follows a later
 * change of the screen, though CalculateScale can be called again.
 */
#include "Scripts/Qelm_Framework/ScreenFitting.h"

#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"

ENGINE_COMPONENT(Qelm_AspectUtils);
ENGINE_COMPONENT(Qelm_SetScaleFromAspect);
ENGINE_COMPONENT(Qelm_PreservAspect);
ENGINE_COMPONENT(Qelm_SetWithToPercentage);
ENGINE_COMPONENT(Qelm_ForceHeightToWidth);
ENGINE_COMPONENT(Qelm_ForceWidthToHeight);
ENGINE_COMPONENT(PanelNotchController);

using engine::RectTransform;
using engine::Vec2;

static float AspectOfScreen(const engine::Component& component) {
    const Vec2 screen = component.world().System<engine::Screen>().size();
    return screen.x / screen.y;
}

// --- From the aspect ---

void Qelm_AspectUtils::Fields(engine::FieldList& f) {
    f("_min", _min)("_max", _max)("_minResult", _minResult)("_maxResult", _maxResult);
    f("_type", _type);
}

void Qelm_AspectUtils::OnCreated() {
    // With the default limits, a 3:2 screen has the aspect 1.5, halfway from 1 to 2, and so gets
    // 0.5.
    const float result = Qelm_Utils::Qelm_GetPercentageFrom2Ranges(
        _min, _max, _minResult, _maxResult, AspectOfScreen(*this));
    auto& rect = *GetComponent<RectTransform>();
    engine::Vec3 scale = object().localScale();
    switch (_type) {
    case ASPECT_RESPONSIVE_TYPE::ANCHOR_MAX_X:
        // The anchor and size cases return at once, while the scale cases break and share the
        // SetLocalScale at the end. They leave _vectorResult at zero.
        _vectorResult = {result, rect.anchorMax().y};
        return rect.SetAnchorMax(_vectorResult);
    case ASPECT_RESPONSIVE_TYPE::ANCHOR_MAX_Y:
        _vectorResult = {rect.anchorMax().x, result};
        return rect.SetAnchorMax(_vectorResult);
    case ASPECT_RESPONSIVE_TYPE::WIDTH:
        _vectorResult = {result, rect.Height()};
        return rect.SetSize(_vectorResult);
    case ASPECT_RESPONSIVE_TYPE::HEIGHT:
        _vectorResult = {rect.Width(), result};
        return rect.SetSize(_vectorResult);
    case ASPECT_RESPONSIVE_TYPE::SCALEXY:
        scale.x = scale.y = result;
        break;
    case ASPECT_RESPONSIVE_TYPE::SCALEX:
        scale.x = result;
        break;
    case ASPECT_RESPONSIVE_TYPE::SCALEY:
        scale.y = result;
        break;
    }
    object().SetLocalScale(scale);
}

void Qelm_SetScaleFromAspect::Fields(engine::FieldList& f) {
    f("_aspectRatio0", _aspectRatio0)("_aspectRatio1", _aspectRatio1);
    f("_scale0", _scale0)("_scale1", _scale1);
}

void Qelm_SetScaleFromAspect::CalculateScale() {
    const float part = Qelm_Utils::GetPercentageFromRange(_aspectRatio0.x / _aspectRatio0.y,
                                                          _aspectRatio1.x / _aspectRatio1.y,
                                                          AspectOfScreen(*this));
    // Both axes use the same part but their own limits. Between 4:3 and 16:9, a 3:2 screen gives a
    // part of 0.375. The depth scale is set to 1.
    object().SetLocalScale(engine::Vec3(_scale0 + (_scale1 - _scale0) * part, 1));
}

// --- From other measures ---

void Qelm_PreservAspect::Fields(engine::FieldList& f) {
    f("_canvas", _canvas)("_ratioInPixels", _ratioInPixels);
}

void Qelm_PreservAspect::OnStarted() {
    auto& rect = *GetComponent<RectTransform>();
    const Vec2 min = rect.anchorMin(), max = rect.anchorMax(), canvas = _canvas->size();
    // Converts the height to canvas units, multiplies by the ratio and turns the width back into
    // an anchor fraction. On a 2000 x 1000 canvas, anchors from 0.2 to 0.8 make 600 high; at ratio
    // 1 the width is 600, or 0.3, so a right anchor of 0.9 puts the left one at 0.6.
    rect.SetAnchorMin({max.x - _ratioInPixels * (max.y - min.y) * canvas.y / canvas.x, min.y});
}

void Qelm_SetWithToPercentage::Fields(engine::FieldList& f) {
    f("_canvas", _canvas)("_screenXPercentage", _screenXPercentage);
}

void Qelm_SetWithToPercentage::OnStarted() {
    GetComponent<RectTransform>()->SetWidth(_canvas->size().x * _screenXPercentage);
}

void Qelm_ForceHeightToWidth::OnStarted() {
    auto& rect = *GetComponent<RectTransform>();
    rect.SetHeight(rect.Width());
}

void Qelm_ForceWidthToHeight::OnStarted() {
    auto& rect = *GetComponent<RectTransform>();
    rect.SetWidth(rect.Height());
}

void PanelNotchController::Fields(engine::FieldList& f) {
    f("_notchAdjustment", _notchAdjustment);
}

void PanelNotchController::OnStarted() {
    const auto& screen = world().System<engine::Screen>();
    const float covered = screen.safeArea().min.x;
    if (_notchAdjustment != NOTCH_ADJUSTMENT::LEFT || covered <= 0) return;
    auto& rect = *GetComponent<RectTransform>();
    // Pixels become a fraction of the screen's width: 100 covered pixels out of 2000 add 0.05 to
    // the left anchor, while the right one stays.
    rect.SetAnchorMin(rect.anchorMin() + Vec2(covered / screen.size().x, 0));
}
