#pragma once

#include "engine/core/Math.h"
#include "engine/ui/CanvasPart.h"

namespace engine {

class Painter;

// Base of what can be seen on a canvas.
class Visual : public CanvasPart {
public:
    void Fields(FieldList& f) override;
    void Join(CanvasParts& parts) override { parts.visuals.push_back(this); }

    virtual Color color() const = 0;
    virtual void SetColor(Color color) = 0;

    // Multiplied by the colour's own opacity.
    float opacity() const { return _opacity; }
    void SetOpacity(float opacity) { Change(_opacity, opacity); }

    // A touchable element takes the press from whatever lies behind it, even while it is invisible.
    bool touchable() const { return _touchable; }
    void SetTouchable(bool touchable) { _touchable = touchable; }

    // Whether it reaches beyond its rectangle, over all of the screen.
    virtual bool coversScreen() const { return false; }

    // `rect` is the object's rectangle in its own space.
    virtual void Draw(Painter& painter, const Rect& rect) const = 0;

    // Its preferred size within a given width; 0: unlimited.
    virtual Vec2 PreferredSize(float /*width*/) const { return Vec2(0); }

protected:
    explicit Visual(bool touchable) : _touchable(touchable) {}

private:
    bool _touchable;
    float _opacity = 1;
};

} // namespace engine
