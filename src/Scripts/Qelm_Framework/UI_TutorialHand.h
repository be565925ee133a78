#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"

#include <optional>

namespace engine {
class Picture;
class RectTransform;
} // namespace engine

// The hand that shows what to tap, or what to drag where: a widget or an object in the world. It
// follows its target, and comes from the side where the screen has room for it. When there is
// nothing that could be tapped, it hides. It takes no touches.
//
// While a panel lies over the target, the hand points at the panel's close button: at once if the
// panel came by itself, but only after a while without a touch if the player opened it, since he
// may still be using it.
//
// Drive files can tap what it points at: `tap hand/tip`, `drag hand/tip to hand/end`.
class UI_TutorialHand : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    struct Place {
        engine::Ref<engine::SceneObject> object;
        engine::Vec3 offset{0}; // in world units; ignored for widgets
        engine::Vec2 way{0};    // added to the position on the screen, in canvas units
    };
    void PointGameObject(const Place& target) { Begin(target, {}); }
    void DragGameObject(const Place& target, const Place& to) { Begin(target, to); }
    void Hide();

    bool isPointing() const { return _from.object; } // also while the target is hidden

protected:
    void OnLateUpdate() override;

private:
    void Begin(const Place& from, const Place& to);

    std::optional<engine::Rect> Find(const Place& place) const; // in pixels
    engine::SceneObject* WhatLiesOver(const engine::SceneObject& target, engine::Vec2 pixel) const;
    std::optional<engine::Rect> FindWayOut(const engine::SceneObject& cover) const;
    void Show(bool tip, bool end);
    void Move(const engine::Rect& from, const engine::Rect& to, bool drags); // by a frame

    engine::Ref<engine::RectTransform> tip, end, _picture;
    engine::Ref<engine::Picture> _ring; // spreads from the finger's tip with every tap

    Place _from, _to;
    double _since = 0;
    double _restsSince = 0; // last time that a finger was down, or nothing covered the target
};
