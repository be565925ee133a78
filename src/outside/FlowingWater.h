#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/render/Material.h"

#include <vector>

// Lets a picture drift over the water of its area.
class FlowingWater final : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("picture", _picture)("speed", _speed); }

protected:
    void OnStarted() override;
    void OnUpdate() override;

private:
    engine::TextureRef _picture;
    float _speed = 0; // picture widths per second, along x
    std::vector<engine::MaterialRef> _water;
    double _movedAt = -1;
};
