#pragma once

#include "engine/core/Math.h"
#include "engine/ui/Affine.h"
#include "engine/ui/CanvasPart.h"

#include <optional>
#include <string_view>

namespace engine {

class Canvas;

// The points of the parent that the corners follow, as fractions of its size from the lower left.
// In files the usual ones have names, which set the pivot too: center, top, topLeft, left ...;
// stretch (all sides); stretchTop, stretchBottom, stretchLeft, stretchRight (a band along a side).
struct Anchors {
    Vec2 min{0.5f}, max{0.5f};
    Vec2 pivot{0.5f};
};
bool ReadField(std::string_view name, Anchors& anchors);

// A rectangle on the screen. The origin of its own space is the pivot.
struct Spot {
    Affine place; // from that space to pixels
    Vec2 size{0};
    Vec2 pivot{0.5f};

    Rect rect() const { return {-pivot * size, (Vec2(1) - pivot) * size}; }
};

// The rectangle of an object on a canvas, in canvas units with y up. The object's own scale and
// rotation act about the pivot; its position in the scene plays no part.
//
//     <RectTransform anchor="topRight" position="-20 -20" size="120 60"/>
//     <RectTransform anchor="stretch" margins="24 24 24 80"/>       left, top, right, bottom
class RectTransform : public CanvasPart {
public:
    void Fields(FieldList& f) override;
    void Join(CanvasParts& parts) override { parts.rect = this; }

    // --- As it is now; right at once after every change ---
    Vec2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }

    // The pivot, and the whole rectangle, in pixels of the screen.
    Vec2 ScreenPosition() const;
    Rect ScreenRect() const;
    // The pixel's position in the rectangle's own space, whose origin is the pivot.
    Vec2 FromScreen(Vec2 pixel) const;

    // --- Anchors and pivot ---
    Vec2 anchorMin() const { return _anchors.min; }
    Vec2 anchorMax() const { return _anchors.max; }
    Vec2 pivot() const { return _anchors.pivot; }
    void SetAnchorMin(Vec2 anchor) { Change(_anchors.min, anchor); }
    void SetAnchorMax(Vec2 anchor) { Change(_anchors.max, anchor); }

    // --- Place and size ---
    // The pivot's offset from the corresponding point of the rectangle that the anchors span.
    Vec2 anchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);

    // Gives it this size now, whatever its anchors are.
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }

    // The corners' distances from their anchors.
    Vec2 offsetMin() const;
    Vec2 offsetMax() const;
    void SetOffsets(Vec2 min, Vec2 max);

    // --- For the canvas and its layouts ---
    Vec2 SizeIn(Vec2 parent) const;
    Vec2 PivotIn(Vec2 parent) const; // measured from the parent's lower left corner
    void SetSizeIn(Vec2 parent, Vec2 size);
    // The size that it asks its layout for: from the file or from code, never from a layout.
    Vec2 WishIn(Vec2 parent) const { return _wish.value_or(SizeIn(parent)); }
    void Give(Vec2 parent, Vec2 corner, Vec2 size); // `corner`: right and down from the parent's

private:
    void TakeInMargins();

    Anchors _anchors;
    Vec2 _position{0};
    Vec2 _size{0};             // how much larger it is than the rectangle that its anchors span
    Vec4 _margins{0};          // set by files: what is taken off each side
    std::optional<Vec2> _wish; // the size it asked for, once a layout has set another
};

// The spot of an object on its canvas, from its parent's. An object without a RectTransform is as
// large as its parent.
Spot SpotInside(const Spot& parent, const SceneObject& object, const RectTransform* rect);
Spot SpotOf(const SceneObject& object);

} // namespace engine
