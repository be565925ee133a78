#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"

namespace engine {
class Collider;
}

// Notices the player's avatar in front of the temple. Beside a trigger.
class TempleCollisionArea final : public engine::Component {
public:
    engine::Event<int> OnUserEnterZone; // with the area's id
    engine::Event<int> OnUserLeaveZone;

    void Fields(engine::FieldList& f) override { f("templeAreaId", templeAreaId); }

    int templeAreaId = 0;

protected:
    void OnCreated() override;

private:
    void Enter(engine::Collider& who);
    void Leave(engine::Collider& who);
};
