#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/SceneObject.h"

// Lets it snow during the Christmas event, from the area's object "SnowContainer" if it has one.
class ForestSnowSpawner final : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_particles", _particles); }

protected:
    void OnCreated() override;

private:
    engine::Ref<engine::SceneObject> _particles;
};
