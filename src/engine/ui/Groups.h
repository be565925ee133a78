#pragma once

#include "engine/ui/CanvasPart.h"

namespace engine {

// Fades its object and everything below: their own opacities are multiplied by this one. What is
// fully transparent takes no touches.
class OpacityGroup : public CanvasPart {
public:
    void Fields(FieldList& f) override;
    void Join(CanvasParts& parts) override { parts.group = this; }

    float opacity() const { return _opacity; }
    void SetOpacity(float opacity) { Change(_opacity, opacity); }

    // False: touches go through to whatever lies behind.
    bool touchable() const { return _touchable; }

private:
    float _opacity = 1;
    bool _touchable = true;
};

// Everything below its object is cut off at the object's rectangle. Masks may be nested.
class Mask : public CanvasPart {
public:
    void Fields(FieldList& f) override;
    void Join(CanvasParts& parts) override { parts.clip = this; }

    // The corners' radius; a large one turns a square into a disc. Of nested masks, only the
    // innermost one's radius is used.
    float radius() const { return _radius; }

private:
    float _radius = 0;
};

} // namespace engine
