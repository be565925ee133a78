#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/SceneObject.h"

// Lets it snow over the area while Christmas runs, if the area says from where: its object
// "SnowContainer".
class ForestSnowSpawner final : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_particles", _particles); }

protected:
    void OnCreated() override;

private:
    engine::Ref<engine::SceneObject> _particles;
};
