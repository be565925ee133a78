/*
 * Turns the cells of a room's grid into coloured boxes, with one mesh for each kind of cell. A
 * changed object only clears a flag; the next update in which the room is ready destroys the old
 * boxes and builds new ones, so several changes between two updates cost one rebuild. The table of
 * kinds supplies the names of the switches, the cell types and the colours, and its row numbers
 * are also the indices of the switches. Draw shows whatever grid it is given, so a derived class
 * can pass another one.
 */
#include "rooms/scene/DrawMatrixGizmos.h"

#include "data/rooms/Matrix.h"
#include "engine/render/MeshRenderer.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>

ENGINE_COMPONENT(DrawMatrixGizmos);

using enum TileTypes;

namespace {

// The types from first to last, both included, belong to the row. Rows that name two types
// therefore depend on the order of the values in TileTypes.
struct Kind {
    std::string_view toggle;
    TileTypes first, last;
    engine::Color color;
};
// The CARPET row matches cells by isCarpet, whatever their type (see IsOf).
constexpr Kind All[] = {
    {"objectGizmo", OBJECT, BED, {0.9f, 0.3f, 0.3f, 1}},
    {"carpetGizmo", CARPET, CARPET, {0.8f, 0.3f, 0.8f, 1}},
    {"floorGizmo", FLOOR, FLOOR, {0.7f, 0.6f, 0.4f, 1}},
    {"blockGizmo", BLOCK, BLOCK, {0.2f, 0.2f, 0.2f, 1}},
    {"sustainUpGizmo", SUSTAIN_UP, SUSTAIN_UP, {1, 0.6f, 0.2f, 1}},
    {"sustainDownGizmo", SUSTAIN_DOWN, SUSTAIN_DOWN, {1, 0.8f, 0.3f, 1}},
    {"wallGizmo", WALL, WALL_LOCKED, {0.6f, 0.6f, 0.7f, 1}},
    {"legoGizmo", LEGO, LEGO, {0.3f, 0.8f, 0.3f, 1}},
    {"stairGizmo", STAIR_RIGHT, STAIR_UP, {0.2f, 0.6f, 0.9f, 1}},
    {"objectFloorGizmo", OBJECT_FLOOR, OBJECT_FLOOR, {0.4f, 0.7f, 0.6f, 1}},
    {"chairGizmo", CHAIR_RIGHT, CHAIR_UP, {0.3f, 0.3f, 0.9f, 1}},
    {"objectWallFly", OBJECT_WALL_FLY, OBJECT_WALL_FLY, {1, 0.5f, 0.7f, 1}},
    {"objectWall", OBJECT_WALL, OBJECT_WALL, {0.9f, 0.4f, 0.6f, 1}},
    {"objectWallEmpty", OBJECT_WALL_EMPTY, OBJECT_WALL_EMPTY, {1, 0.8f, 0.9f, 1}}};

bool IsOf(const Kind& kind, const Node& cell) {
    if (kind.first == CARPET) return cell.isCarpet;
    return cell.type() >= kind.first && cell.type() <= kind.last;
}

} // namespace

void DrawMatrixGizmos::Fields(engine::FieldList& f) {
    // The header sizes the array of switches with Kinds, so a new row in the table needs a higher
    // Kinds as well.
    static_assert(std::size(All) == Kinds);
    f("DrawGizmos", DrawGizmos);
    for (std::size_t i = 0; i < Kinds; ++i) {
        _isShown[i] = All[i].first != BLOCK; // off for blocks, which form the shell around the grid
        f(All[i].toggle, _isShown[i]);
    }
}

void DrawMatrixGizmos::OnStarted() {
    ObjectsRoomManager::OnObjectHasChanged +=
        {this, [this](const std::string&, TYPE_OBJECT_OPERATIONS) { _isDrawn = false; }};
}

void DrawMatrixGizmos::OnUpdate() {
    const CurrentRoom* room = CurrentRoom::Instance();
    // The flag stays false while the room loads or drawing is off, so the first drawing comes as
    // soon as both allow it. Waiting for isReady also ensures that the matrix exists.
    if (!DrawGizmos || _isDrawn || !room || !room->isReady) return;
    _isDrawn = true;
    Draw(*room->matrix());
}

void DrawMatrixGizmos::Draw(const Matrix& grid) {
    if (_cubes) _cubes->Destroy();
    _cubes = &object().AddChild("grid");
    // A quarter of a cell to each side of the centre makes a box half a cell wide, which leaves
    // gaps between neighbours. The grid's y, z and x become the engine's x, y and z.
    const engine::Vec3 half =
        engine::Vec3(Matrix::UNIT_MATRIX_Y, Matrix::UNIT_MATRIX_Z, Matrix::UNIT_MATRIX_X) / 4.0f;
    for (std::size_t i = 0; i < Kinds; ++i) {
        engine::MeshData cubes;
        for (int cell = 0; _isShown[i] && cell < grid.maxx() * grid.maxy() * grid.maxz(); ++cell) {
            // x runs fastest, then y, then z. In a grid with maxx 4 and maxy 3, cell 17 is x 1, y
            // 1, z 1, since 1 + 1 * 4 + 1 * 12 = 17.
            const int x = cell % grid.maxx(), y = cell / grid.maxx() % grid.maxy(),
                      z = cell / grid.maxx() / grid.maxy();
            if (!IsOf(All[i], *grid.GetNode(x, y, z))) continue;
            const engine::Vec3 at = Matrix::GetVector3FromTile(x, y, z) + Matrix::VECTOR_ADJUST_Z;
            const engine::MeshData cube = engine::BoxMesh(at - half, at + half);
            // The indices of a box count from its own first vertex, so they are shifted by the
            // number of vertices already in the common mesh.
            const auto first = std::uint32_t(cubes.vertices.size());
            cubes.vertices.insert(cubes.vertices.end(), cube.vertices.begin(), cube.vertices.end());
            std::ranges::transform(cube.indices, std::back_inserter(cubes.indices),
                                   [first](std::uint32_t index) { return first + index; });
        }
        if (cubes.vertices.empty()) continue;
        auto& renderer =
            _cubes->AddChild(std::string(All[i].toggle)).AddComponent<engine::MeshRenderer>();
        auto material = std::make_shared<engine::Material>();
        material->SetColor("_BaseColor", All[i].color);
        renderer.SetMesh(std::make_shared<engine::Mesh>(std::move(cubes)));
        renderer.SetMaterials({material});
        renderer.castsShadow = false;
    }
}
