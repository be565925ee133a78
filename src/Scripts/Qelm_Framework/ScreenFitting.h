#pragma once

#include "engine/core/Component.h"
#include "engine/core/Enum.h"
#include "engine/core/Math.h"

namespace engine {
class Canvas;
}

// Panels are laid out for one screen shape. Each component here sets a size, scale or anchor of its
// object once, from the real screen or from the object's other dimension.

// Sets the property `_type` by the screen's aspect ratio (width / height): from _minResult at _min
// to _maxResult at _max.
NAMED_ENUM(ASPECT_RESPONSIVE_TYPE, ANCHOR_MAX_X, ANCHOR_MAX_Y, WIDTH, HEIGHT, SCALEXY, SCALEX,
           SCALEY);
class Qelm_AspectUtils : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;
    engine::Vec2 vectorResult() const { return _vectorResult; } // the anchor or size that it set

protected:
    void OnCreated() override;

private:
    float _min = 1, _max = 2;
    float _minResult = 0, _maxResult = 1;
    ASPECT_RESPONSIVE_TYPE _type = ASPECT_RESPONSIVE_TYPE::ANCHOR_MAX_X;
    engine::Vec2 _vectorResult{0};
};

// Sets the scale by the screen's aspect ratio: from _scale0 at _aspectRatio0 to _scale1 at
// _aspectRatio1, which are given as width and height.
class Qelm_SetScaleFromAspect : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;
    void CalculateScale();

protected:
    void OnCreated() override { CalculateScale(); }

private:
    engine::Vec2 _aspectRatio0{4, 3}, _aspectRatio1{16, 9};
    engine::Vec2 _scale0{1}, _scale1{1};
};

// Moves the left side, so that width / height is `_ratioInPixels`. The size must come from the
// anchors alone, without offsets.
class Qelm_PreservAspect : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnStarted() override;

private:
    engine::Ref<engine::Canvas> _canvas;
    float _ratioInPixels = 1;
};

// Makes its object's width a fraction of the canvas's width.
class Qelm_SetWithToPercentage : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnStarted() override;

private:
    engine::Ref<engine::Canvas> _canvas;
    float _screenXPercentage = 1; // 0..1
};

class Qelm_ForceHeightToWidth : public engine::Component {
protected:
    void OnStarted() override;
};
class Qelm_ForceWidthToHeight : public engine::Component {
protected:
    void OnStarted() override;
};

// Moves its object's left side clear of a notch. (SafeArea keeps a whole rectangle clear.)
NAMED_ENUM(NOTCH_ADJUSTMENT, LEFT, RIGHT);
class PanelNotchController : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnStarted() override;

private:
    NOTCH_ADJUSTMENT _notchAdjustment = NOTCH_ADJUSTMENT::LEFT; // RIGHT: nothing is moved
};
