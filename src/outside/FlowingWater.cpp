#include "outside/FlowingWater.h"

#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderFields.h"

#include <cmath>

ENGINE_COMPONENT(FlowingWater);

// The water moves in steps, because it has to be redrawn after each move. It flows so slowly that
// nobody sees the steps.
static constexpr double Step = 0.1; // seconds

void FlowingWater::OnStarted() {
    const engine::SceneObject* water = object().parent()->FindPath("Water");
    if (!water) return;
    for (auto* part : water->GetComponentsBelow<engine::MeshRenderer>()) {
        _water.push_back(part->Own());
        _water.back()->SetTexture("_BaseMap", _picture);
    }
}

void FlowingWater::OnUpdate() {
    const double now = world().time();
    if (now < _movedAt + Step) return;
    _movedAt = now;
    const auto way = float(std::fmod(now * _speed, 1));
    for (const auto& water : _water)
        water->SetTextureOffset("_BaseMap", {-way, 0});
}
