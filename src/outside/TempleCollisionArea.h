#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"

namespace engine {
class Collider;
}

// Notices when the player's avatar is in the circle in front of the temple. Needs a trigger on its
// object that is larger than the circle.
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

    engine::Ref<engine::Collider> _player; // null: outside the trigger
    bool _isInCircle = false;
};
