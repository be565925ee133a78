#pragma once

#include "engine/core/Math.h"

namespace engine {

// A touch, or the mouse with its button held. In pixels, y up.
struct Pointer {
    int id = 0;
    Vec2 position{0};
    Vec2 delta{0}; // since the last event
    Vec2 pressedAt{0};
};

// Derive a component from this to hear of touches on its object, or on what is below it and does
// not listen itself. A press goes to the topmost element under the finger, or to its nearest parent
// that listens. The release goes to the same object, even if the finger has left it.
class PointerEvents {
public:
    // False: the press goes on to the parent.
    virtual bool TakesPress(const Pointer&) { return true; }

    virtual void OnPress(const Pointer&) {}
    virtual void OnRelease(const Pointer&) {}
    // Called after a press and release on the element, unless another object took over a drag.
    virtual void OnClick(const Pointer&) {}
    // A drag took the touch over: the release will still come, but no click.
    virtual void OnClickLost(const Pointer&) {}
    // Called instead of OnRelease if the touch is cancelled.
    virtual void OnCancel(const Pointer& pointer) { OnRelease(pointer); }

protected:
    ~PointerEvents() = default;
};

// The same for drags. They begin when the finger has moved a little, also on a child that listens
// to presses.
class DragEvents {
public:
    // Asked when a finger comes down here or below. True: it only stops a movement, and presses
    // nothing.
    virtual bool CatchesTouch(const Pointer&) { return false; }

    // Asked when the drag begins. False: it goes on to the parent.
    virtual bool TakesDrag(const Pointer&) { return true; }

    virtual void OnDragBegin(const Pointer&) {}
    virtual void OnDrag(const Pointer&) {}
    virtual void OnDragEnd(const Pointer&) {}

protected:
    ~DragEvents() = default;
};

// The same for the wheel of a mouse.
class WheelEvents {
public:
    // Up is positive. False: it goes on to the parent.
    virtual bool OnWheel(float steps) = 0;

protected:
    ~WheelEvents() = default;
};

} // namespace engine
