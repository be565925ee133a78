#include "engine/ui/Interface.h"

#include "engine/core/IsPartOf.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasRenderer.h"
#include "engine/ui/GlyphAtlas.h"
#include "engine/ui/Painter.h"
#include "engine/ui/TextEntry.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace engine {

// How far a finger may tremble before its touch is a drag, as a fraction of the screen's height.
static constexpr float DragThreshold = 0.012f;

// By how much a thumb may miss a button, also as a fraction: some 1.4 mm on a phone.
static constexpr float ThumbError = 0.02f;

// A tap that follows another so soon and so near, again as a fraction, is a double tap's second.
static constexpr double DoubleTapSeconds = 0.3;
static constexpr float DoubleTapReach = 0.05f;

Interface::Interface(World& world) : _world(world) {
    world.LayingOut += {this, &Interface::Refresh};
    world.System<Input>().Touched += {this, &Interface::OnTouched};
    world.System<Input>().Wheeled += {this, &Interface::OnWheeled};
    world.System<Screen>().Resized += {this, &Interface::OnResized};
    world.System<Screen>().Listing += {this, &Interface::OnListing};
    world.System<Screen>().DrawInterface += {this, &Interface::OnDraw};
}

Interface::~Interface() = default;

void Interface::OnResized() {
    for (Canvas* canvas : _canvases) {
        canvas->FitScreen();
    }
}

void Interface::OnListing(Changes& changes) {
    changes.Add(_drawList);
}

void Interface::OnDraw(RenderTarget& target) {
    if (!_renderer) _renderer = std::make_unique<CanvasRenderer>();
    _renderer->Draw(_drawList, target);
}

// --- Drawing ---

int Interface::drawCalls() const {
    return _renderer ? _renderer->drawCalls() : 0;
}

// Sorts by layer, then by the order in the tree.
void Interface::SortCanvases() {
    if (std::exchange(_sortedTree, _world.treeVersion()) == _world.treeVersion()) return;
    const auto place = [](const Canvas* canvas) {
        std::vector<std::size_t> place;
        for (const SceneObject* each = &canvas->object(); each; each = each->parent()) {
            place.push_back(each->siblingIndex());
        }
        std::ranges::reverse(place);
        return std::pair(canvas->layer(), place);
    };
    std::ranges::sort(_canvases, {}, place);
}

void Interface::Refresh() {
    const Vec2 screen = _world.System<Screen>().size();
    bool changed = std::exchange(_canvasesChanged, false) || _drawList.size != screen;
    for (Canvas* canvas : _canvases) {
        changed |= canvas->TakeAnyChange();
    }
    if (!changed) return;
    SortCanvases();
    GlyphAtlas::Get().Trim();
    _drawList.size = screen;
    _drawList.quads.clear();
    _drawList.clips.clear();
    _drawList.textures.clear();
    ++_drawList.version;
    Painter painter(_drawList);
    for (Canvas* canvas : _canvases) {
        canvas->Draw(painter, _drawList);
    }
}

std::optional<Rect> Interface::VisiblePart(const SceneObject& element) {
    Refresh();
    for (const Canvas* canvas : _canvases) {
        if (const auto part = canvas->VisiblePart(element)) return part;
    }
    return std::nullopt;
}

// --- Touches ---

SceneObject* Interface::ElementAt(Vec2 pixel) {
    Refresh(); // the tree may have changed since the last frame was drawn
    SceneObject* touched = FindTouched(pixel);
    return touched ? touched : FindMissed(pixel);
}

SceneObject* Interface::FindTouched(Vec2 pixel) const {
    for (auto canvas = _canvases.rbegin(); canvas != _canvases.rend(); ++canvas) {
        if (SceneObject* found = (*canvas)->FindTouched(pixel)) return found;
    }
    return nullptr;
}

// The element that a press on the nearest button would reach.
SceneObject* Interface::FindMissed(Vec2 pixel) const {
    float nearest = ThumbError * _drawList.size.y;
    const Rect reach{pixel - nearest, pixel + nearest};
    SceneObject* missed = nullptr;
    for (const Canvas* canvas : _canvases) {
        for (const auto& [button, area] : canvas->FindButtons(reach)) {
            const float distance = glm::distance(pixel, glm::clamp(pixel, area.min, area.max));
            if (distance >= nearest) continue;
            // Tests a point inside the edge, which others may cover.
            const Vec2 edge = area.Size() * 0.1f;
            SceneObject* there = FindTouched(glm::clamp(pixel, area.min + edge, area.max - edge));
            if (!IsPartOf(there, *button)) continue;
            missed = there;
            nearest = distance;
        }
    }
    return missed;
}

SceneObject* Interface::FindCover(const SceneObject& object, Vec2 pixel) {
    Refresh();
    for (auto canvas = _canvases.rbegin(); canvas != _canvases.rend(); ++canvas) {
        const Canvas::Element* element = (*canvas)->Find(object);
        if (SceneObject* found = (*canvas)->FindTouched(pixel, element ? element->end : 0))
            return found;
        if (element) break;
    }
    return nullptr;
}

// The nearest object, from `from` upwards, with an `Events` component for which `ask` returns true.
template<class Events, class Ask>
static SceneObject* FindListener(SceneObject* from, Ask ask) {
    for (SceneObject* each = from; each; each = each->parent()) {
        for (const auto& component : each->components()) {
            auto* events = dynamic_cast<Events*>(component.get());
            if (events && component->enabled() && ask(*events)) return each;
        }
    }
    return nullptr;
}

// Calls `event` on every `Events` component of the object. Handlers may destroy anything.
template<class Events>
static void Tell(const Ref<SceneObject>& object, void (Events::*event)(const Pointer&),
                 const Pointer& pointer) {
    if (!object || !object->isActive()) return;
    std::vector<Ref<Component>> components;
    for (const auto& component : object->components()) {
        components.push_back(component.get());
    }
    for (const auto& component : components) {
        if (!component || !component->enabled() || !object || !object->isActive()) continue;
        if (auto* events = dynamic_cast<Events*>(component.get())) (events->*event)(pointer);
    }
}

Interface::Press* Interface::FindPress(int id) {
    const auto found =
        std::ranges::find(_presses, id, [](const Press& press) { return press.pointer.id; });
    return found == _presses.end() ? nullptr : &*found;
}

void Interface::OnTouched(const Touch& touch) {
    if (touch.phase == Touch::Phase::Began) return Begin(touch);
    Press* press = FindPress(touch.id);
    if (!press) return;
    press->pointer.delta = touch.position - press->pointer.position;
    press->pointer.position = touch.position;
    if (touch.phase == Touch::Phase::Moved) {
        Move(*press);
    } else if (touch.phase >= Touch::Phase::Ended) {
        End(*press, touch.phase == Touch::Phase::Cancelled);
    }
}

// Whether this is the second tap of a double tap whose first has closed or opened something there.
bool Interface::IsMeantForFormer(Vec2 pixel) {
    if (!_lastTap || _world.time() - _lastTap->time > DoubleTapSeconds) return false;
    const float reach = DoubleTapReach * _world.System<Screen>().size().y;
    if (glm::distance(pixel, _lastTap->place) > reach) return false;
    const SceneObject* now = ElementAt(_lastTap->place);
    const SceneObject* former = _lastTap->element;
    return _lastTap->isOnWorld ? now != nullptr : !former || !IsPartOf(now, *former);
}

void Interface::Begin(const Touch& touch) {
    if (const Press* lost = FindPress(touch.id)) End(*lost, true);
    Press press;
    press.pointer = {touch.id, touch.position, Vec2(0), touch.position};
    press.hit = ElementAt(touch.position);
    if (IsMeantForFormer(touch.position)) return _presses.push_back(press); // it presses nothing
    _lastTap = {touch.position, _world.time(), !press.hit, press.hit};
    if (!press.hit) return;
    const bool caught = FindListener<DragEvents>(
        press.hit, [&](DragEvents& events) { return events.CatchesTouch(press.pointer); });
    if (!caught) {
        press.pressed = FindListener<PointerEvents>(
            press.hit, [&](PointerEvents& events) { return events.TakesPress(press.pointer); });
        if (press.pressed) _lastTap->element = press.pressed;
    }
    _presses.push_back(press);
    Tell(press.pressed, &PointerEvents::OnPress, press.pointer);
}

void Interface::Move(Press& press) {
    const Pointer pointer = press.pointer;
    if (press.isDrag) return Tell(Ref<SceneObject>(press.dragged), &DragEvents::OnDrag, pointer);

    const float moved = glm::distance(pointer.position, pointer.pressedAt);
    if (moved < DragThreshold * _world.System<Screen>().size().y) return;
    const Ref<SceneObject> dragged = FindListener<DragEvents>(
        press.hit, [&](DragEvents& events) { return events.TakesDrag(pointer); });
    if (!dragged) return;
    press.dragged = dragged;
    press.isDrag = true;
    _lastTap.reset();
    // From here on handlers may do anything, also end this press.
    const Ref<SceneObject> pressed = press.pressed;
    if (pressed.get() != dragged.get()) Tell(pressed, &PointerEvents::OnClickLost, pointer);
    Tell(dragged, &DragEvents::OnDragBegin, pointer);
    Tell(dragged, &DragEvents::OnDrag, pointer);
}

// Takes a copy: the press leaves the list before any handler hears of its end.
void Interface::End(Press press, bool cancelled) {
    const Pointer& pointer = press.pointer;
    std::erase_if(_presses, [&](const Press& each) { return each.pointer.id == pointer.id; });
    if (cancelled) {
        Tell(press.pressed, &PointerEvents::OnCancel, pointer);
    } else {
        Tell(press.pressed, &PointerEvents::OnRelease, pointer);
    }
    if (press.dragged) Tell(press.dragged, &DragEvents::OnDragEnd, pointer);

    // A drag that the button itself took still ends in a click; one that a list took does not.
    const bool taken = press.isDrag && press.dragged.get() != press.pressed.get();
    if (cancelled || taken || !press.pressed) return;
    if (IsPartOf(ElementAt(pointer.position), *press.pressed)) {
        Tell(press.pressed, &PointerEvents::OnClick, pointer);
    }
}

void Interface::OnWheeled(float steps) {
    FindListener<WheelEvents>(ElementAt(_world.System<Input>().pointer()),
                              [steps](WheelEvents& events) { return events.OnWheel(steps); });
}

} // namespace engine
