#pragma once

#include "engine/ui/CanvasPart.h"

namespace engine {

// Opacity of its object and everything below, on top of their own. What is fully transparent takes
// no touches.
class OpacityGroup : public CanvasPart {
public:
    void Fields(FieldList& f) override;
    void Join(CanvasParts& parts) override { parts.group = this; }

    float opacity() const { return _opacity; }
    void SetOpacity(float opacity) { Change(_opacity, opacity); }

    // Off: touches go through to whatever lies behind.
    bool touchable() const { return _touchable; }
    void SetTouchable(bool touchable) { Change(_touchable, touchable); }

private:
    float _opacity = 1;
    bool _touchable = true;
};

// Cuts off what reaches beyond its object's rectangle, below that object. May stand inside others.
class Mask : public CanvasPart {
public:
    void Fields(FieldList& f) override;
    void Join(CanvasParts& parts) override { parts.clip = this; }

    // Of the corners; with a large one a square becomes a disc. One rounded clip acts at a time.
    float radius() const { return _radius; }

private:
    float _radius = 0;
};

} // namespace engine
