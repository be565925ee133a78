/*
 * Keeps the cells of a room: converts between cells and world points, decides where objects fit,
 * writes them into the grid, and records which avatars stand in a cell. Nodes lie in one flat
 * vector, and the avatar lists in a map that uses the same index. SetTiles checks a whole
 * footprint before PutTiles writes it, and CleanObjectsCells takes an object out again. These
 * writes get their node from NodeToChange, which saves its old content while a Trial is active, so
 * that the end of the Trial undoes them. Avatar changes are not part of a Trial.
 */
#include "data/rooms/Matrix.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/rooms/RoomObjectData.h"
#include "data/rooms/TileManager.h"

#include <algorithm>
#include <cmath>

// --- Cells and the world ---

void Matrix::SET_UNIT_MATRIX_XYZ(float x, float y, float z) {
    // Both conversions below use these sizes. GetTileFromVector3 divides by them, so none may be
    // 0.
    UNIT_MATRIX_X = x;
    UNIT_MATRIX_Y = y;
    UNIT_MATRIX_Z = z;
}

// The axes change places: grid x runs along world z, grid y along world x, and grid z is the
// height. The point is the middle of the cell's floor: with sizes of 1, cell (2, 3, 0) gives (3.5,
// 0, 2.5).
engine::Vec3 Matrix::GetVector3FromTile(int x, int y, int z) {
    return {UNIT_MATRIX_Y * y + UNIT_MATRIX_Y * 0.5f, UNIT_MATRIX_Z * z,
            UNIT_MATRIX_X * x + UNIT_MATRIX_X * 0.5f};
}

// Rounds halves to the even number. Takes a float, so that all clients find the same cell.
static int Round(float cells) {
    constexpr double Largest = 1e9; // far beyond any room
    // The clamp comes before the cast, since converting a double that doesn't fit an int is
    // undefined.
    return static_cast<int>(std::clamp(std::nearbyint(double(cells)), -Largest, Largest));
}

Tile Matrix::GetTileFromVector3(const engine::Vec3& point) {
    // One NaN or infinite coordinate makes the sum non-finite, so a single test covers all three.
    // The result is a cell outside the grid.
    if (!std::isfinite(point.x + point.y + point.z)) return {-1, -1, -1, TileTypes::EMPTY};
    // Undoes GetVector3FromTile. The 0.01 keeps a point on a cell's floor out of the tie between
    // two levels: with a size of 1, height 1 gives 0.51 and rounds to level 1, while 0.5 would
    // round to the even 0.
    return {Round((point.z - 0.5f * UNIT_MATRIX_X) / UNIT_MATRIX_X),
            Round((point.x - 0.5f * UNIT_MATRIX_Y) / UNIT_MATRIX_Y),
            Round((point.y - 0.5f * UNIT_MATRIX_Z + 0.01f) / UNIT_MATRIX_Z), TileTypes::EMPTY};
}

// --- The grid ---

Matrix::Matrix(int maxx, int maxy, int maxz)
    : _maxx(std::max(maxx, 0)), _maxy(std::max(maxy, 0)), _maxz(std::max(maxz, 0)),
      _nodes(std::size_t(_maxx) * _maxy * _maxz) {
    for (int y = 0; y < _maxy; ++y) {
        for (int x = 0; x < _maxx; ++x) {
            for (int z = 0; z < _maxz; ++z) {
                // The outermost layer on every side starts as BLOCK. A grid of 5 by 4 by 3 has 3
                // by 2 by 1 empty cells inside.
                const bool shell = x == 0 || y == 0 || z == 0 || x == _maxx - 1 || y == _maxy - 1 ||
                                   z == _maxz - 1;
                _nodes[IndexOf(x, y, z)].tile = {x, y, z,
                                                 shell ? TileTypes::BLOCK : TileTypes::EMPTY};
            }
        }
    }
}

Node* Matrix::GetNode(int x, int y, int z) {
    return CheckValidPosition(x, y, z) ? &_nodes[IndexOf(x, y, z)] : nullptr;
}

TileTypes Matrix::TypeAt(int x, int y, int z) const {
    const Node* node = GetNode(x, y, z);
    // Outside the grid counts as BLOCK, like the shell, so callers can ask about neighbours
    // without a bounds check.
    return node ? node->type() : TileTypes::BLOCK;
}

// --- Objects ---

Node* Matrix::NodeToChange(const Tile& at) {
    Node* node = GetNode(at.gridx, at.gridy, at.gridz);
    // The copy is taken before the caller writes, so a change that bypasses this method would not
    // be undone by the Trial.
    if (node && _trial) _trial->_before.emplace_back(node, *node);
    return node;
}

Matrix::Trial::~Trial() {
    // Goes from the newest change to the oldest, because a cell may be saved more than once. If it
    // went from A to B to C, the copies are A and B; restoring B and then A ends at A.
    for (auto change = _before.rbegin(); change != _before.rend(); ++change) {
        *change->first = std::move(change->second);
    }
    // Trials can nest: the outer one resumes recording once the inner changes are undone.
    _matrix._trial = _outer;
}

int Matrix::GetZLowTile(const std::vector<Tile>& tiles) {
    // Also the result for an empty list.
    int lowest = 1000;
    for (const Tile& tile : tiles) {
        lowest = std::min(lowest, tile.gridz);
    }
    return lowest;
}

std::vector<Tile> Matrix::GetZLowTiles(const std::vector<Tile>& tiles) {
    std::vector<Tile> low;
    const int lowest = GetZLowTile(tiles);
    std::ranges::copy_if(tiles, std::back_inserter(low),
                         [lowest](const Tile& tile) { return tile.gridz == lowest; });
    return low;
}

// Where a cell of a footprint lies in the room.
static Tile InRoom(const Tile& position, FlipTypes flip, Tile tile) {
    // The flip turns the offset within the footprint, so it has to come before the position is
    // added.
    tile.ApplyFlip(flip);
    return {position.gridx + tile.gridx, position.gridy + tile.gridy, position.gridz + tile.gridz,
            tile.type};
}

static bool Allows(const std::vector<TileTypes>* rules, TileTypes type) {
    // A type without rules may rest on nothing.
    return rules && std::ranges::find(*rules, type) != rules->end();
}

// The offset (x, y) to the cell behind a hanging object, for each way that it can be turned.
static constexpr std::pair<int, int> Behind[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};

bool Matrix::CanPutObjectInMatrix(const Tile& position, FlipTypes flip,
                                  const std::vector<Tile>& footprint) const {
    if (!CheckValidPosition(position)) return false;
    // Only cells at this level need support from below. The cells above them belong to the same
    // object.
    const int lowest = GetZLowTile(footprint);
    bool hasStackable = false, isStackableSupported = false;
    for (const Tile& tile : footprint) {
        const Tile at = InRoom(position, flip, tile);
        const Node* cell = GetNode(at.gridx, at.gridy, at.gridz);
        const Node* below = GetNode(at.gridx, at.gridy, at.gridz - 1);
        // Each cell needs a node beneath it, so nothing fits at level 0. An avatar keeps out
        // carpets as well as other objects.
        if (!cell || !below || !GetAvatar(at.gridx, at.gridy, at.gridz).empty()) return false;

        const bool isCarpet = TileManager::IsTileTypeCarpet(tile.type);
        const bool isHanging = TileManager::IsTileTypeObjectWall(tile.type);
        // A carpet is a flag beside the cell's type, so it may share an occupied cell; whether
        // that type permits it is tested below.
        if (cell->type() != TileTypes::EMPTY && !isCarpet) return false;

        const auto* rules = TileManager::GetCandidatesTyles(tile.type);
        if (tile.gridz == lowest) {
            if (!rules) return false;
            const bool isSupported = Allows(rules, below->type());
            if (isCarpet) {
                if (!isSupported || cell->isCarpet || !TileManager::AllowTileCarpet(cell->type())) {
                    return false;
                }
            } else if (TileManager::IsTileTypeLego(tile.type)) {
                hasStackable = true;
                // Stackable cells are judged together: a piece of four cells passes with one of
                // them supported, and fails with none.
                isStackableSupported |= isSupported;
            } else if (!isHanging && !isSupported) {
                return false;
            }
        }
        if (isHanging) {
            // The flip is the index into the table, so its values must be 0 to 3. Flip 1, for
            // example, looks at x + 1. Every level of a hanging object is tested, not just the
            // lowest.
            const auto [x, y] = Behind[static_cast<int>(flip)];
            if (!Allows(rules, TypeAt(at.gridx + x, at.gridy + y, at.gridz))) return false;
        }
    }
    return !hasStackable || isStackableSupported;
}

bool Matrix::SetTiles(const Tile& position, FlipTypes flip, std::string_view idInstance,
                      const std::vector<Tile>& footprint) {
    // Nothing is written unless the whole footprint fits.
    if (!CanPutObjectInMatrix(position, flip, footprint)) return false;
    PutTiles(position, flip, idInstance, footprint);
    return true;
}

void Matrix::PutTiles(const Tile& position, FlipTypes flip, std::string_view idInstance,
                      const std::vector<Tile>& footprint) {
    // Makes no check of its own: it overwrites what the cells hold and skips those outside the
    // grid.
    for (const Tile& tile : footprint) {
        Node* cell = NodeToChange(InRoom(position, flip, tile));
        if (!cell) continue;
        if (TileManager::IsTileTypeCarpet(tile.type)) {
            // The cell's type and object id stay as they are, so a carpet leaves no id behind.
            cell->isCarpet = true;
            continue;
        }
        TileTypes type = tile.type;
        // Adds the object's turn to the orientation of the type itself: flip 3 with orientation 2
        // gives 5 % 4 = 1. Stairs and seats are stored already turned, so readers of the grid need
        // not know the flip.
        const int turned = (static_cast<int>(flip) + TileManager::GetTileTypeOrientation(type)) % 4;
        if (TileManager::IsTileTypeStair(type)) {
            type = TileManager::orientationStairs[turned];
        } else if (TileManager::IsTileSittable(type)) {
            type = TileManager::orientationChairs[turned];
        }
        cell->SetType(type, idInstance);
    }
}

bool Matrix::CleanObjectsCells(const RoomObjectData& object, const std::vector<Tile>& footprint) {
    if (!CheckValidPosition(object.position)) return false;
    for (const Tile& tile : footprint) {
        Node* cell = NodeToChange(InRoom(object.position, object.flip, tile));
        if (!cell) {
            Qelm_DebugConsole::ErrorLog(
                "Matrix:CleanObjectsCells",
                "idInstance:" + object.idInstance +
                    " idObj:" + (object.objCat ? std::to_string(object.objCat->idItem) : "none"),
                "Invalid Tile Cleaning Object");
            return false;
        }
        // A carpet has no id in the cell, so its flag is cleared without asking whose it is. Any
        // other cell is emptied only if it still names this object, which leaves a cell that
        // another object has taken.
        if (TileManager::IsTileTypeCarpet(tile.type)) {
            cell->isCarpet = false;
        } else if (cell->_idInstanceObject == object.idInstance) {
            cell->SetType(TileTypes::EMPTY, "");
        }
    }
    return true;
}

bool Matrix::HasObjectAnotherObjectBelow(const Tile& position, const ObjectCatalogItem& item,
                                         FlipTypes flip, std::string_view idInstance) const {
    return std::ranges::any_of(item.tiles(), [&](const Tile& tile) {
        const Tile at = InRoom(position, flip, tile);
        const Node* below = GetNode(at.gridx, at.gridy, at.gridz - 1);
        // The floor is not an object, and the id test keeps the upper cells of a tall object from
        // finding its own lower ones.
        return below && below->type() != TileTypes::EMPTY && below->type() != TileTypes::FLOOR &&
               below->_idInstanceObject != idInstance &&
               Allows(TileManager::GetCandidatesTyles(tile.type), below->type());
    });
}

bool Matrix::HasObjectAnotherObjectAbove(const Tile& position, const ObjectCatalogItem& item,
                                         FlipTypes flip, std::string_view idInstance,
                                         const IsRemovable& isRemovable) const {
    return std::ranges::any_of(item.tiles(), [&](const Tile& tile) {
        const Tile at = InRoom(position, flip, tile);
        const Node* above = GetNode(at.gridx, at.gridy, at.gridz + 1);
        const auto needsThis = [&](TileTypes type) {
            // The question is turned round here: the rules of the type above must accept this
            // object's cell as support.
            return Allows(TileManager::GetCandidatesTyles(type), tile.type);
        };
        // A carpet has no id to compare or to pass to isRemovable, so it counts at once.
        if (above && above->isCarpet && needsThis(TileTypes::CARPET)) return true;
        return above && above->type() != TileTypes::EMPTY &&
               above->_idInstanceObject != idInstance && needsThis(above->type()) &&
               isRemovable(above->_idInstanceObject);
    });
}

// --- Avatars ---

void Matrix::AddAvatarToTile(int x, int y, int z, const std::string& id) {
    // Several avatars can share a cell, in the order in which they came.
    if (CheckValidPosition(x, y, z)) _avatars[IndexOf(x, y, z)].push_back(id);
}

void Matrix::RemoveAvatarFromTile(int x, int y, int z, std::string_view id) {
    if (!CheckValidPosition(x, y, z)) return;
    const auto cell = _avatars.find(IndexOf(x, y, z));
    if (cell == _avatars.end() || std::erase(cell->second, id) == 0) {
        return Qelm_DebugConsole::ErrorLog("Matrix:RemoveAvatarFromTile", "", "No Avatar in Tile");
    }
    // An empty list must not stay in the map, since GetAvatar takes the front of any list that it
    // finds.
    if (cell->second.empty()) _avatars.erase(cell);
}

const std::string& Matrix::GetAvatar(int x, int y, int z) const {
    // Static, because the method returns a reference that has to outlive the call.
    static const std::string nobody;
    if (!CheckValidPosition(x, y, z)) return nobody;
    const auto found = _avatars.find(IndexOf(x, y, z));
    return found == _avatars.end() ? nobody : found->second.front();
}

std::optional<Tile> Matrix::GetSitableTileAround(int x, int y, int z) const {
    if (!CheckValidPosition(x, y, z)) {
        Qelm_DebugConsole::ErrorLog("Matrix:GetSitableTileAround",
                                    "Invalid Tile:" + Tile{x, y, z, TileTypes::EMPTY}.ToString());
        return std::nullopt;
    }
    // A seat counts only with the orientation given for its side; opposite sides differ by 2, as 3
    // and 1 do. The first match in this order wins.
    static constexpr struct {
        int x, y, orientation;
    } Around[] = {{0, -1, 3}, {1, 0, 0}, {0, 1, 1}, {-1, 0, 2}};
    for (const auto& side : Around) {
        const TileTypes type = TypeAt(x + side.x, y + side.y, z);
        if (TileManager::IsTileSittable(type) &&
            TileManager::GetTileTypeOrientation(type) == side.orientation) {
            return Tile{x + side.x, y + side.y, z, type};
        }
    }
    return std::nullopt;
}
