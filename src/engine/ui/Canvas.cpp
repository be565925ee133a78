/*
 * Keeps the objects of a canvas as a flat list in tree order, lays them out, draws them, and finds
 * what lies under a touch. TakeAnyChange rebuilds the list when the tree has changed and arranges
 * sizes from the root down. Draw then walks the list once, deriving spot, tint and clip of an
 * element from its parent, which comes before it. These results stay in the elements and in
 * `_clips`, where the searches for touches, buttons and visible parts read them, so those describe
 * the last drawing.
 */
#include "engine/ui/Canvas.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/render/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Painter.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/Visual.h"

#include <glm/common.hpp>

#include <algorithm>

namespace engine {

ENGINE_COMPONENT(Canvas);

void Canvas::Fields(FieldList& f) {
    f("referenceSize", _referenceSize)("layer", _layer);
}

void Canvas::OnCreated() {
    FitScreen();
}

void Canvas::OnEnabled() {
    Interface& interface = world().System<Interface>();
    FitScreen();
    interface._canvases.push_back(this);
    interface._canvasesChanged = true;
}

void Canvas::OnDisabled() {
    Interface& interface = world().System<Interface>();
    std::erase(interface._canvases, this);
    interface._canvasesChanged = true;
}

// The smaller factor wins, so the reference area fits in both directions. With 1920 x 1200 pixels
// and a reference of 1280 x 720 the factors are 1.5 and 1.67: the canvas takes 1.5 and is 1280 x
// 800 units large, with its origin in the middle of the screen. `_pixels` begins at 0 while the
// size is at least 1, so the first call never returns early.
void Canvas::FitScreen() {
    const Vec2 pixels = glm::max(world().System<Screen>().size(), Vec2(1));
    if (pixels == _pixels) return;
    _pixels = pixels;
    const Vec2 factors = pixels / glm::max(_referenceSize, Vec2(1));
    _scaleFactor = std::max(0.01f, std::min(factors.x, factors.y));
    _spot.size = pixels / _scaleFactor;
    _spot.place = {{_scaleFactor, 0}, {0, _scaleFactor}, pixels * 0.5f};
    Changed();
}

void Canvas::Refresh() {
    world().System<Interface>().Refresh();
}

// --- Elements ---

bool Canvas::TakeAnyChange() {
    // All flags are collected with |= rather than ||, which would stop at the first one set and
    // leave the others to cause a needless drawing later.
    bool changed = TakeChanged();
    if (_treeVersion != world().treeVersion()) {
        _treeVersion = world().treeVersion();
        // AddElements overwrites the old elements from the front and returns how many are in use;
        // the resize cuts off the rest.
        _elements.resize(AddElements(object(), -1, 0));
        changed = true;
    }
    // Turning or scaling therefore leads to a drawing, but not to a call of Arrange.
    bool turned = false; // no layout depends on it
    for (Element& element : _elements) {
        changed |= element.TakeChanged();
        turned |= element.TakeTurned();
    }
    if (changed && !_elements.empty()) {
        Arrange(0, _spot.size);
        // Forgets the changes that the layouts have just made: this drawing shows them already.
        for (Element& element : _elements) {
            element.TakeChanged();
        }
    }
    return changed || turned;
}

bool Canvas::Element::TakeChanged() {
    bool changed = false;
    for (CanvasPart* part : all) {
        changed |= part->TakeChanged();
    }
    return changed;
}

bool Canvas::Element::TakeTurned() {
    const bool turned = scale != object->localScale() || rotation != object->localRotation();
    scale = object->localScale();
    rotation = object->localRotation();
    return turned;
}

// Lists the object and everything below it from `index` on; returns the index after them. Reuses
// old elements, whose lists have their memory already.
int Canvas::AddElements(SceneObject& object, int parent, int index) {
    if (index == static_cast<int>(_elements.size())) _elements.emplace_back();
    // The reference is good only until the first recursive call, whose emplace_back may move the
    // vector. The lines after the loop index `_elements` again for that reason.
    Element& element = _elements[index];
    element.object = &object;
    element.parent = parent;
    element.all.clear();
    element.parts.visuals.clear();
    // Sets all pointers back to null, while the emptied list is moved through the new value to
    // keep its memory.
    element.parts = {.visuals = std::move(element.parts.visuals)};
    for (const auto& component : object.components()) {
        auto* part = dynamic_cast<CanvasPart*>(component.get());
        if (!part || !part->enabled()) continue;
        element.all.push_back(part);
        part->Join(element.parts);
    }
    // If a root has the children A and D, and A has B and C, the order is root, A, B, C, D and the
    // ends are 5, 4, 3, 4, 5. The end of one child is thus the index of its next sibling. A child
    // that is dropped returns its own index, and the next one overwrites it. A nested canvas is
    // left out with everything below it.
    int end = index + 1;
    for (const auto& child : object.children()) {
        const bool isCanvas = child->GetComponent<Canvas>() != nullptr;
        if (child->isActive() && !isCanvas) end = AddElements(*child, index, end);
    }
    // Drops objects with nothing for the canvas in or below them, such as the bones of a figure.
    if (parent >= 0 && _elements[index].all.empty() && end == index + 1) return index;
    return _elements[index].end = end;
}

const Canvas::Element* Canvas::Find(const SceneObject& object) const {
    const auto found = std::ranges::find(_elements, &object, &Element::object);
    return found == _elements.end() ? nullptr : &*found;
}

// --- Layout ---

// The children of an element, as its layout sees them.
class Canvas::Children final : public Layout::Children {
public:
    Children(Canvas& canvas, int parent, Vec2 parentSize)
        : _canvas(canvas), _parentSize(parentSize) {
        // Jumping from end to end visits direct children only. Those without a rectangle, or
        // ignored by layouts, are left out, which is why Place can use `rect` without a check.
        for (int i = parent + 1; i < canvas._elements[parent].end; i = canvas._elements[i].end) {
            const CanvasParts& parts = canvas._elements[i].parts;
            if (parts.rect && !(parts.item && parts.item->ignored())) _children.push_back(i);
        }
    }

    std::size_t count() const override { return _children.size(); }
    // Closes a recursion: Canvas::Measure asks the layout, which asks here for each child it wants
    // to know, down to elements without a layout.
    Vec2 Measure(std::size_t child, float width) override {
        return _canvas.Measure(_children[child], _parentSize, width);
    }
    float weight(std::size_t child) const override {
        const LayoutItem* item = _canvas._elements[_children[child]].parts.item;
        return item ? item->weight() : 0;
    }
    void Place(std::size_t child, Vec2 corner, Vec2 size) override {
        _canvas._elements[_children[child]].parts.rect->Give(_parentSize, corner, size);
    }

private:
    Canvas& _canvas;
    Vec2 _parentSize;
    std::vector<int> _children;
};

// The size that an element wants in a parent of the given size, or at a given width.
Vec2 Canvas::Measure(int index, Vec2 parent, float width) {
    // A width of 0 or less means that none is given. Suppose an element fits its width, with a
    // minimum of 150 and a maximum of 300. Content 120 wide is then measured with room for 300 and
    // gives 150. With a given width of 200, the room and the result are 200, and only the height
    // can still follow the content.
    const CanvasParts& parts = _elements[index].parts;
    Vec2 size = parts.rect ? parts.rect->WishIn(parent) : parent;
    if (width > 0) size.x = width;
    if (!parts.fit) return size;

    const ContentFit& fit = *parts.fit;
    const bool fitsWidth = fit.width() && width <= 0;
    const float room = fitsWidth ? fit.maxWidth() : size.x;
    Vec2 content(0);
    if (parts.layout) {
        Children children(*this, index, {room, size.y});
        content = parts.layout->Measure(children, room);
    } else {
        // The visuals lie over each other, so the largest one counts in each direction, not their
        // sum.
        for (const Visual* visual : parts.visuals) {
            content = glm::max(content, visual->PreferredSize(room));
        }
    }
    if (fitsWidth) size.x = std::max(content.x, fit.minSize().x);
    if (fit.height()) size.y = std::max(content.y, fit.minSize().y);
    return size;
}

// Lays out everything below an element that has this size.
void Canvas::Arrange(int index, Vec2 size) {
    // The layout goes first, because the loop below descends with the sizes that it gives to the
    // children.
    if (Layout* layout = _elements[index].parts.layout) {
        Children children(*this, index, size);
        layout->Arrange(children, size);
    }
    for (int i = index + 1; i < _elements[index].end; i = _elements[i].end) {
        const CanvasParts& parts = _elements[i].parts;
        // A child that the layout has placed must not be sized again from its own content, which
        // would undo the layout's decision. A child without a rectangle passes the size on
        // unchanged.
        const bool placed = _elements[index].parts.layout && !(parts.item && parts.item->ignored());
        if (parts.rect && parts.fit && !placed) {
            parts.rect->SetSizeIn(size, Measure(i, size, 0));
        }
        Arrange(i, parts.rect ? parts.rect->SizeIn(size) : size);
    }
}

// --- Drawing ---

void Canvas::Draw(Painter& painter, DrawList& list) {
    if (_elements.empty()) return;
    // A clip without rounding that spans the screen, for the root and whatever no mask cuts. The
    // list may hold clips already, so the index is taken from its end.
    list.clips.push_back({{Vec2(0), _pixels}, {Vec2(0), _pixels}, 0});
    const auto screen = static_cast<std::uint16_t>(list.clips.size() - 1);
    for (int i = 0; i < static_cast<int>(_elements.size());) {
        Element& element = _elements[i];
        PlaceElement(element, screen);
        // The loop skips the whole subtree, so its old results have to be overwritten here, or
        // touches would still find what the last drawing showed.
        if (element.tint.a <= 0) {
            // Neither this nor anything below it can be seen or touched.
            for (int below = i; below < element.end; ++below) {
                _elements[below].touchable = false;
                _elements[below].tint.a = 0;
            }
            i = element.end;
            continue;
        }
        // The state is set anew for each visual, so that neither its opacity nor anything that
        // Draw changes carries over to the next.
        for (const Visual* visual : element.parts.visuals) {
            painter.state = {element.spot.place, element.tint, element.clip};
            painter.state.tint.a *= visual->opacity();
            visual->Draw(painter, element.spot.rect());
        }
        // Comes after the element's own visuals: a mask cuts what is below the element, not the
        // element itself.
        if (const Mask* clip = element.parts.clip) {
            painter.state = {element.spot.place, element.tint, element.clip};
            painter.ClipTo(element.spot.rect(), clip->radius());
            element.clipInside = painter.state.clip;
        }
        ++i;
    }
    // Elements hold indices that count from the start of the list, so all its clips are copied,
    // not just those added here.
    _clips = list.clips;
}

// Needs the parent to be placed already. Opacities multiply on the way down: a group of 0.5 in a
// group of 0.5 gives 0.25. Likewise, one group that refuses touches does so for everything below
// it.
void Canvas::PlaceElement(Element& element, std::uint16_t screenClip) {
    const CanvasParts& parts = element.parts;
    if (element.parent < 0) {
        element.spot = _spot;
        element.tint = {};
        element.clip = screenClip;
        element.touchable = true;
    } else {
        const Element& parent = _elements[element.parent];
        element.spot = SpotInside(parent.spot, *element.object, parts.rect);
        element.tint = parent.tint;
        element.clip = parent.clipInside;
        element.touchable = parent.touchable;
    }
    element.clipInside = element.clip;
    if (parts.group) {
        element.tint.a *= std::clamp(parts.group->opacity(), 0.0f, 1.0f);
        element.touchable &= parts.group->touchable();
    }
    // Has to be copied before PressIn changes `spot`. Children start from the changed `spot`, so
    // they move with the pressed button, for touches too.
    element.touchSpot = element.spot;
    if (parts.button) PressIn(element, *parts.button);
}

void Canvas::PressIn(Element& element, const Button& button) {
    const Button::Look look = button.look();
    Color& tint = element.tint;
    tint = {tint.r * look.light, tint.g * look.light, tint.b * look.light, tint.a * look.opacity};
    if (look.scale == 1 && look.down == 0) return;
    const Vec2 center = element.spot.rect().Center();
    // The first term keeps the middle in place while scaling. With a scale of 0.95 and a middle at
    // x = 100 it is 5: 100 becomes 95 + 5 = 100, and 140 becomes 133 + 5 = 138.
    const Vec2 moved = center * (1 - look.scale) - Vec2(0, look.down);
    element.spot.place = element.spot.place * Affine{{look.scale, 0}, {0, look.scale}, moved};
}

// The part of the element that is visible if it is at `spot`.
Rect Canvas::VisibleRect(const Spot& spot, const Element& element) const {
    // For a rotated element this is the rectangle around it, so it can be larger than what is
    // seen. Rounded corners of the clip aren't considered either.
    return Common(BoundsOf(spot.place, spot.rect()), _clips[element.clip].area);
}

std::optional<Rect> Canvas::VisiblePart(const SceneObject& object) const {
    const Element* element = Find(object);
    if (!element || element->tint.a <= 0) return std::nullopt;
    // An element with an area answers for itself, even if its children reach beyond it. One
    // without an area stands for the rectangle around the visible parts of its children.
    if (element->spot.size.x > 0 && element->spot.size.y > 0) {
        const Rect part = VisibleRect(element->spot, *element);
        const Vec2 size = part.Size();
        return size.x > 0 && size.y > 0 ? std::optional(part) : std::nullopt;
    }
    std::optional<Rect> all;
    for (const auto& child : object.children()) {
        const auto part = VisiblePart(*child);
        if (part)
            all = all ? Rect{glm::min(all->min, part->min), glm::max(all->max, part->max)} : part;
    }
    return all;
}

// --- Touches ---

static bool Listens(const SceneObject& object) {
    return std::ranges::any_of(object.components(), [](const auto& component) {
        return component->enabled() && (dynamic_cast<const PointerEvents*>(component.get()) ||
                                        dynamic_cast<const DragEvents*>(component.get()));
    });
}

SceneObject* Canvas::FindTouched(Vec2 pixel, int first) const {
    // Goes backwards, since later elements are drawn over earlier ones: the first hit is the
    // topmost.
    for (int i = static_cast<int>(_elements.size()); i-- > first;) {
        const Element& element = _elements[i];
        Affine inverse;
        if (!element.touchable || !_clips[element.clip].area.Contains(pixel) ||
            !element.touchSpot.place.Invert(inverse)) {
            continue;
        }
        const bool isInside = element.touchSpot.rect().Contains(inverse * pixel);
        const auto touched = [&](const Visual* visual) {
            return visual->touchable() && (visual->coversScreen() || isInside);
        };
        // A touchable visual takes the touch whether or not its object listens, and so shields
        // what lies under it. One that covers the screen does so outside its rectangle too, but
        // still within the clip.
        if (std::ranges::any_of(element.parts.visuals, touched)) return element.object;
        // Lets an object without a touchable visual take touches in its rectangle. The root is
        // excepted, as it would otherwise catch every touch on the screen.
        if (isInside && element.parent >= 0 && Listens(*element.object)) return element.object;
    }
    return nullptr;
}

// The buttons that reach into the area, with what can be seen of them while they aren't pressed.
std::vector<std::pair<const SceneObject*, Rect>> Canvas::FindButtons(const Rect& area) const {
    std::vector<std::pair<const SceneObject*, Rect>> buttons;
    for (const Element& element : _elements) {
        if (!element.parts.button || !element.touchable || element.parent < 0) continue;
        const Rect part = VisibleRect(element.touchSpot, element);
        const Vec2 common = Common(part, area).Size();
        // The area only selects: the result holds the button's whole visible part, not just the
        // piece inside the area.
        if (common.x > 0 && common.y > 0) buttons.emplace_back(element.object, part);
    }
    return buttons;
}

} // namespace engine
