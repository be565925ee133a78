/*
 * Works out where rectangles lie on a canvas. The two offset methods fold position, size and
 * margins into distances from the anchors; SizeIn and PivotIn apply these to the size of a parent.
 * SpotOf climbs from an object to its canvas and SpotInside adds one level at a time on the way
 * back, so the screen methods work out the chain anew at each call. The setters go the other way,
 * from a wanted result back to position and size.
 */
#include "engine/ui/RectTransform.h"

#include "engine/core/Fields.h"
#include "engine/ui/Canvas.h"

#include <glm/gtc/quaternion.hpp>

#include <map>

namespace engine {

ENGINE_COMPONENT(RectTransform);

// Each entry lists min, max and pivot. An unknown name returns false and leaves `anchors` as it
// was.
bool ReadField(std::string_view name, Anchors& anchors) {
    static const std::map<std::string_view, Anchors> named{
        {"bottomLeft", {{0, 0}, {0, 0}, {0, 0}}},
        {"bottom", {{0.5f, 0}, {0.5f, 0}, {0.5f, 0}}},
        {"bottomRight", {{1, 0}, {1, 0}, {1, 0}}},
        {"left", {{0, 0.5f}, {0, 0.5f}, {0, 0.5f}}},
        {"center", {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}}},
        {"right", {{1, 0.5f}, {1, 0.5f}, {1, 0.5f}}},
        {"topLeft", {{0, 1}, {0, 1}, {0, 1}}},
        {"top", {{0.5f, 1}, {0.5f, 1}, {0.5f, 1}}},
        {"topRight", {{1, 1}, {1, 1}, {1, 1}}},
        {"stretch", {{0, 0}, {1, 1}, {0.5f, 0.5f}}},
        {"stretchTop", {{0, 1}, {1, 1}, {0.5f, 1}}},
        {"stretchMiddle", {{0, 0.5f}, {1, 0.5f}, {0.5f, 0.5f}}},
        {"stretchBottom", {{0, 0}, {1, 0}, {0.5f, 0}}},
        {"stretchLeft", {{0, 0}, {0, 1}, {0, 0.5f}}},
        {"stretchCenter", {{0.5f, 0}, {0.5f, 1}, {0.5f, 0.5f}}},
        {"stretchRight", {{1, 0}, {1, 1}, {1, 0.5f}}},
    };
    const auto found = named.find(name);
    if (found != named.end()) anchors = found->second;
    return found != named.end();
}

void RectTransform::Fields(FieldList& f) {
    f("anchor", _anchors)("anchorMin", _anchors.min)("anchorMax", _anchors.max);
    f("pivot", _anchors.pivot)("position", _position)("size", _size)("margins", _margins);
}

// --- Reading ---

Vec2 RectTransform::offsetMin() const {
    // Margins are left, top, right, bottom, so the lower left corner takes x and w. For margins 24
    // 24 24 80 with no position or size, offsetMin is (24, 80) and offsetMax (-24, -24).
    return _position - _size * _anchors.pivot + Vec2(_margins.x, _margins.w);
}

Vec2 RectTransform::offsetMax() const {
    return _position + _size * (Vec2(1) - _anchors.pivot) - Vec2(_margins.z, _margins.y);
}

Vec2 RectTransform::anchoredPosition() const {
    // Uneven margins move the pivot away from `_position`: with the margins 24 24 24 80 and a
    // central pivot this is (0, 28), though `_position` is 0.
    return offsetMin() + (offsetMax() - offsetMin()) * _anchors.pivot;
}

Vec2 RectTransform::SizeIn(Vec2 parent) const {
    // A stretched rectangle with margins 24 24 24 80 in a parent of 800 by 600 is 752 by 496.
    return parent * (_anchors.max - _anchors.min) + offsetMax() - offsetMin();
}

Vec2 RectTransform::PivotIn(Vec2 parent) const {
    const Vec2 between = _anchors.min + (_anchors.max - _anchors.min) * _anchors.pivot;
    return parent * between + anchoredPosition();
}

Vec2 RectTransform::Size() const {
    return SpotOf(object()).size;
}

Vec2 RectTransform::ScreenPosition() const {
    return SpotOf(object()).place.origin;
}

Rect RectTransform::ScreenRect() const {
    const Spot spot = SpotOf(object());
    return BoundsOf(spot.place, spot.rect());
}

Vec2 RectTransform::FromScreen(Vec2 pixel) const {
    Affine inverse;
    // A place without an inverse, as at scale 0, gives the pivot itself.
    return SpotOf(object()).place.Invert(inverse) ? inverse * pixel : Vec2(0);
}

// --- Writing ---

void RectTransform::SetOffsets(Vec2 min, Vec2 max) {
    // Dropped even if the offsets stay the same: from here on WishIn reports the real size again.
    _wish.reset();
    if (min == offsetMin() && max == offsetMax()) return;
    // The new position and size already contain the margins, which would otherwise count twice.
    _margins = Vec4(0);
    _size = max - min;
    _position = min + _size * _anchors.pivot;
    Changed();
}

void RectTransform::SetAnchoredPosition(Vec2 position) {
    // Moves by the difference, since margins may keep `_position` and the anchored position apart.
    const Vec2 by = position - anchoredPosition();
    if (by != Vec2(0)) Change(_position, _position + by);
}

void RectTransform::SetSizeIn(Vec2 parent, Vec2 size) {
    const Vec2 by = size - SizeIn(parent);
    if (by == Vec2(0)) return;
    for (int axis = 0; _wish && axis < 2; ++axis) {
        // Only an axis that changes gets a new wish, so a layout that sets the height leaves the
        // wished width alone.
        if (by[axis] != 0) (*_wish)[axis] = size[axis];
    }
    const Vec2 position = anchoredPosition();
    Change(_size, _size + by);
    SetAnchoredPosition(position);
}

void RectTransform::SetSize(Vec2 size) {
    const SceneObject* parent = object().parent();
    // Without a parent the anchors span nothing, and `_size` alone makes up the size.
    SetSizeIn(parent ? SpotOf(*parent).size : Vec2(0), size);
}

void RectTransform::Give(Vec2 parent, Vec2 corner, Vec2 size) {
    // Read before the anchors change, because without a stored wish it depends on them. It is
    // stored last, because SetOffsets clears it.
    const Vec2 wish = WishIn(parent);
    SetAnchorMin({0, 1});
    SetAnchorMax({0, 1});
    // `corner` counts downwards but the canvas has y up: corner (10, 20) with size (100, 40) gives
    // the offsets (10, -60) and (110, -20).
    const Vec2 upperLeft(corner.x, -corner.y);
    SetOffsets(upperLeft - Vec2(0, size.y), upperLeft + Vec2(size.x, 0));
    _wish = wish;
}

// --- Spots ---

Spot SpotInside(const Spot& parent, const SceneObject& object, const RectTransform* rect) {
    Spot spot;
    spot.size = rect ? rect->SizeIn(parent.size) : parent.size;
    spot.pivot = rect ? rect->pivot() : parent.pivot;
    const Vec2 pivot = rect ? rect->PivotIn(parent.size) : parent.pivot * parent.size;

    // A rotation about any axis is projected onto the canvas.
    const glm::mat3 turn = glm::mat3_cast(object.localRotation());
    // PivotIn measures from the parent's lower left corner, but the parent's space begins at its
    // pivot, hence the subtraction. Only x and y of the turned axes are kept: a turn of 60 degrees
    // about y halves the width.
    const Affine inside{Vec2(turn[0]) * object.localScale().x,
                        Vec2(turn[1]) * object.localScale().y, pivot - parent.pivot * parent.size};
    spot.place = parent.place * inside;
    return spot;
}

Spot SpotOf(const SceneObject& object) {
    // A canvas ends the climb with its own spot, whatever lies above it. Without one, the climb
    // ends at the topmost object, which is placed in an empty spot of size 0.
    if (const Canvas* canvas = object.GetComponent<Canvas>()) return canvas->spot();
    const Spot parent = object.parent() ? SpotOf(*object.parent()) : Spot();
    return SpotInside(parent, object, object.GetComponent<RectTransform>());
}

} // namespace engine
