#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/SceneObject.h"

// Lets it snow over the area, if that says from where: its object "SnowContainer". The winter's
// scenes include templates/Snow.xml.
class ForestSnowSpawner final : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_particles", _particles); }

protected:
    void OnCreated() override;

private:
    engine::Ref<engine::SceneObject> _particles;
};
