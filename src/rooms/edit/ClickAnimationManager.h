/*
 * Declares the component that owns no mark itself but moves, scales and fades the scene object it
 * is given.
 */
#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

namespace engine {
class MeshRenderer;
}

// Marks the place that the player's avatar is walking to.
class ClickAnimationManager : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_clickObject", _clickObject); }

protected:
    void OnStarted() override;

private:
    void OnCurrenRoomReady();
    void OnAvatarStartWalking(const engine::Vec3& start, const engine::Vec3& end);
    // part is the progress from 0, small and opaque, to 1, hidden.
    void Show(float part);

    engine::Ref<engine::SceneObject> _clickObject;
};
