#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"

namespace engine {
class Collider;
}

// Notices the player's avatar in the circle before the temple. Beside a trigger that is larger.
class TempleCollisionArea final : public engine::Component {
public:
    engine::Event<int> OnUserEnterZone; // with the area's id
    engine::Event<int> OnUserLeaveZone;

    void Fields(engine::FieldList& f) override {
        f("templeAreaId", templeAreaId)("radius", radius);
    }

    int templeAreaId = 0;
    float radius = 1;

protected:
    void OnCreated() override;
    void OnUpdate() override;

private:
    void Enter(engine::Collider& who);
    void Leave(engine::Collider& who);

    engine::Ref<engine::Collider> _player; // near, or in the circle
    bool _isInCircle = false;
};
