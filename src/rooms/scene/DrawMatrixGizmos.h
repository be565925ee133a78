#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

#include <array>

class Matrix;

// For developers: shows what the room's grid holds, as a small cube in each cell. Put it beside
// CurrentRoom: <DrawMatrixGizmos DrawGizmos="true" wallGizmo="false"/>.
class DrawMatrixGizmos : public engine::Component {
public:
    bool DrawGizmos = false;

    void Fields(engine::FieldList& f) override;

protected:
    void OnStarted() override;
    void OnUpdate() override;
    void Draw(const Matrix& grid);

private:
    static constexpr std::size_t Kinds = 14;
    std::array<bool, Kinds> _isShown{};
    engine::Ref<engine::SceneObject> _cubes;
    bool _isDrawn = false;
};
