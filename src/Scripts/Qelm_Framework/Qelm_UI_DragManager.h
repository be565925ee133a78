#pragma once

#include "engine/core/Component.h"
#include "engine/core/Enum.h"
#include "engine/core/Math.h"
#include "engine/ui/PointerEvents.h"

namespace engine {
class Canvas;
class RectTransform;
} // namespace engine

NAMED_ENUM(TYPE_DRAG, HORIZONTAL, VERTICAL);
NAMED_ENUM(DIRECTION_DRAG_BAG, RIGHT, LEFT, UP, DOWN);

// Moves the contents of a scroll list with the finger, lets them run on when it leaves, and brings
// them back within their bounds. It belongs on the list's window, whose child, the content, is
// anchored at the upper left, and moves to negative x or positive y as the list scrolls on.
//
// Speeds are per thirtieth of a second, whatever the phone's frame rate. With two fingers on the
// list, it follows the one that came last.
class Qelm_UI_DragManager : public engine::Component,
                            public engine::PointerEvents,
                            public engine::DragEvents,
                            public engine::WheelEvents {
public:
    void Fields(engine::FieldList& f) override;

    void MouseDown();
    void MouseUp();
    void FingerUp(); // calls MouseUp if the finger that was just lifted held the list
    // Call it when the finger goes on to drag something else: the contents return to where they
    // were before.
    void LetGo();

    bool IsHeld() const { return _isDragging; } // the finger is on the list
    // How far the finger has moved along the list, in pixels; 0 when it is up.
    float GetDelta() const;

    // --- Where the contents go ---
    void ResetPosition();
    void AddPositionx(float deltaX) { ForcePositionx(_finalPosition.x + deltaX); }
    void ForcePositionx(float x); // may go beyond the bounds
    void ForceUpdateFinalPosition(engine::Vec2 position);
    // Call it after shifting the contents unseen: shifts their target and the drag by as much.
    void ForceUpdate(float offset);

    void SetEnable(bool enable) { _enable = enable; }
    bool GetEnable() const { return _enable; }
    bool GetFlagControlElasticity() const { return _isGliding; }
    void SetPixelsElasticity(float pixels) { _pixelsElasticity = pixels; }
    float GetPixelsElasticity() const { return _pixelsElasticity; }
    TYPE_DRAG GetTypeDrag() const { return _typeDrag; }
    DIRECTION_DRAG_BAG GetDirection() const { return _direction; } // of the last movement
    void ResetDirectionRight() { _direction = DIRECTION_DRAG_BAG::RIGHT; }
    void ResetDirectionLeft() { _direction = DIRECTION_DRAG_BAG::LEFT; }

    // These get touches beside the cards, and drags that begin on anything in the list.
    void OnPress(const engine::Pointer&) override { MouseDown(); }
    void OnRelease(const engine::Pointer&) override { FingerUp(); }
    bool TakesDrag(const engine::Pointer& pointer) override;
    void OnDragBegin(const engine::Pointer&) override;
    void OnDragEnd(const engine::Pointer&) override { FingerUp(); }
    bool OnWheel(float steps) override;

protected:
    void OnUpdate() override;
    void OnDisabled() override { _isDragging = false; }

private:
    int axis() const { return static_cast<int>(_typeDrag); }
    engine::Vec2 ToCanvas(engine::Vec2 pixels) const;
    engine::Vec2 FingerPosition() const;
    engine::Vec2 FingerSpeed() const; // in this frame, in pixels per frame of 1/30 second
    float PartOfWay() const; // the fraction of the remaining distance to move in this frame
    void MoveTo(float position);
    void SetDirection(float moved);
    float NearestWithin(float position) const; // the nearest place within the bounds

    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<engine::RectTransform> _viewPort, _content;
    float _elasticity = 0.05f; // the fraction of the remaining distance to move in each frame
    float _forceFactor = 7;    // how far the list runs on, relative to the finger's last movement
    TYPE_DRAG _typeDrag = TYPE_DRAG::HORIZONTAL;
    float _pixelsElasticity = 6; // at this distance the target counts as reached

    engine::Vec2 _initialContainerPosition{0}, _finalPosition{0}; // canvas units
    engine::Vec2 _clickPosition{0}, _lastPosition{0};             // pixels
    engine::Vec2 _speed{0}; // FingerSpeed in the last frame of the drag
    DIRECTION_DRAG_BAG _direction = DIRECTION_DRAG_BAG::RIGHT;
    int _finger = 0; // the finger that holds the list
    bool _isDragging = false;
    bool _hasLetGo = false;       // LetGo was called, and the finger is still down
    bool _isGliding = false;      // the contents move to `_finalPosition` by themselves
    bool _mayLeaveBounds = false; // they may end beyond their bounds
    bool _enable = true;
};
