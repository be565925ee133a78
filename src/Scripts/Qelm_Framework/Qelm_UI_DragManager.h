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
// them back within their bounds. It stands on the list's window, whose child is the content: hung
// at its upper left, it moves to negative x or positive y as the list goes on.
//
// The speeds count in frames of a thirtieth of a second, also on a phone that shows fewer. Of two
// fingers the list follows the one that came last.
class Qelm_UI_DragManager : public engine::Component,
                            public engine::PointerEvents,
                            public engine::DragEvents,
                            public engine::WheelEvents {
public:
    void Fields(engine::FieldList& f) override;

    void MouseDown();
    void MouseUp();
    void FingerUp(); // the same, if the list was held by the finger that has just gone
    // The finger carries something else from here on: the contents return to where it found them.
    void LetGo();

    bool IsHeld() const { return _isDragging; } // the finger is on the list
    // The finger's way since it came down, in pixels; 0 when it is up.
    float GetDelta() const;

    // --- Where the contents go ---
    void ResetPosition();
    void AddPositionx(float deltaX) { ForcePositionx(_finalPosition.x + deltaX); }
    void ForcePositionx(float x); // also beyond the bounds
    void ForceUpdateFinalPosition(engine::Vec2 position);
    // The contents were moved by this without being seen to move: all that is under way follows.
    void ForceUpdate(float offset);

    void SetEnable(bool enable) { _enable = enable; }
    bool GetEnable() const { return _enable; }
    bool GetFlagControlElasticity() const { return _controlElasticity; } // still on their way
    void SetPixelsElasticity(float pixels) { _pixelsElasticity = pixels; }
    float GetPixelsElasticity() const { return _pixelsElasticity; }
    TYPE_DRAG GetTypeDrag() const { return _typeDrag; }
    DIRECTION_DRAG_BAG GetDirection() const { return _direction; } // of the last movement
    void ResetDirectionRight() { _direction = DIRECTION_DRAG_BAG::RIGHT; }
    void ResetDirectionLeft() { _direction = DIRECTION_DRAG_BAG::LEFT; }

    // Touches beside the cards, and drags that begin on anything in the list.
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
    float PartOfWay() const; // that is left: what the contents make of it in this frame
    void MoveTo(float position);
    void UpdateDirection(engine::Vec2 pointer);
    void SetDirection(float moved);
    float NearestWithin(float position) const;
    float WithinBounds(float position) const;

    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<engine::RectTransform> _viewPort, _content;
    float _elasticity = 0.05f; // part of the way that is left, each frame
    float _forceFactor = 7;    // of the finger's last movement, when it leaves
    TYPE_DRAG _typeDrag = TYPE_DRAG::HORIZONTAL;
    float _pixelsElasticity = 6; // this near it has arrived

    engine::Vec2 _initialContainerPosition{0}, _finalPosition{0}; // canvas units
    engine::Vec2 _clickPosition{0}, _lastPosition{0};             // pixels
    DIRECTION_DRAG_BAG _direction = DIRECTION_DRAG_BAG::RIGHT;
    int _finger = 0; // that holds the list
    bool _isDragging = false;
    bool _hasLetGo = false; // of the finger that is still down
    bool _controlElasticity = false;
    bool _forcePosition = false;
    bool _enable = true;
};
