#pragma once

#include "data/rooms/Node.h"
#include "engine/core/Math.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

class ObjectCatalogItem;
struct RoomObjectData;

// The grid of a room: what fills each cell, where carpets lie and avatars stand. It alone says
// whether an object may be put somewhere. Its outermost cells, and everything outside, are solid.
class Matrix {
public:
    // --- Cells and the world ---
    // How large a cell is: along gridx (the world's Z), gridy (the world's X) and upwards.
    static inline float UNIT_MATRIX_X = 0.5f, UNIT_MATRIX_Y = 0.5f, UNIT_MATRIX_Z = 0.3f;
    static void SET_UNIT_MATRIX_XYZ(float x, float y, float z);

    // About half a cell: upwards, along gridx, and along gridy.
    static constexpr engine::Vec3 VECTOR_ADJUST_Z{0, 0.15f, 0};
    static constexpr engine::Vec3 VECTOR_ADJUST_X{0, 0, 0.225f};
    static constexpr engine::Vec3 VECTOR_ADJUST_Y{0.225f, 0, 0};

    static engine::Vec3 GetVector3FromTile(int x, int y, int z); // the centre of the cell's floor
    static engine::Vec3 GetVector3FromTile(const Tile& tile) {
        return GetVector3FromTile(tile.gridx, tile.gridy, tile.gridz);
    }
    static Tile GetTileFromVector3(const engine::Vec3& point);

    // --- The grid ---
    Matrix(int maxx, int maxy, int maxz);

    int maxx() const { return _maxx; }
    int maxy() const { return _maxy; }
    int maxz() const { return _maxz; }
    bool IsMatrixZero() const { return _maxx <= 0 && _maxy <= 0 && _maxz <= 0; } // true outdoors

    bool CheckValidPosition(int x, int y, int z) const {
        return x >= 0 && y >= 0 && z >= 0 && x < _maxx && y < _maxy && z < _maxz;
    }
    bool CheckValidPosition(const Tile& tile) const {
        return CheckValidPosition(tile.gridx, tile.gridy, tile.gridz);
    }
    Node* GetNode(int x, int y, int z); // null outside the grid
    const Node* GetNode(int x, int y, int z) const {
        return const_cast<Matrix*>(this)->GetNode(x, y, z);
    }
    TileTypes TypeAt(int x, int y, int z) const; // BLOCK outside the grid

    // --- Objects: `position` is the anchor's cell, the footprint is relative to it ---
    static int GetZLowTile(const std::vector<Tile>& tiles); // the lowest gridz; 1000: no tiles
    static std::vector<Tile> GetZLowTiles(const std::vector<Tile>& tiles);

    bool CanPutObjectInMatrix(const Tile& position, FlipTypes flip,
                              const std::vector<Tile>& footprint) const;
    // Returns false, and writes nothing, if the object may not stand there.
    bool SetTiles(const Tile& position, FlipTypes flip, std::string_view idInstance,
                  const std::vector<Tile>& footprint);
    // Writes without a check, for an object that returns to its old cells: an avatar may stand
    // there by now.
    void PutTiles(const Tile& position, FlipTypes flip, std::string_view idInstance,
                  const std::vector<Tile>& footprint);
    // Frees the cells that the object fills: none, if it was placed where it didn't fit. A carpet's
    // cells are always freed.
    bool CleanObjectsCells(const RoomObjectData& object, const std::vector<Tile>& footprint);

    // For trying changes out: its destructor restores all cells that have changed meanwhile.
    class Trial {
    public:
        explicit Trial(Matrix& matrix) : _matrix(matrix), _outer(matrix._trial) {
            matrix._trial = this;
        }
        ~Trial();
        Trial(const Trial&) = delete;
        Trial& operator=(const Trial&) = delete;

    private:
        friend class Matrix;

        Matrix& _matrix;
        Trial* _outer;
        std::vector<std::pair<Node*, Node>> _before;
    };

    bool HasObjectAnotherObjectBelow(const Tile& position, const ObjectCatalogItem& item,
                                     FlipTypes flip, std::string_view idInstance) const;
    // `isRemovable` tells whether the object with that id may be moved. It returns true for an
    // unknown id.
    using IsRemovable = std::function<bool(const std::string& idInstance)>;
    bool HasObjectAnotherObjectAbove(const Tile& position, const ObjectCatalogItem& item,
                                     FlipTypes flip, std::string_view idInstance,
                                     const IsRemovable& isRemovable) const;

    // Returns a new number, with which a search marks the cells that it has seen. So the marks of
    // earlier searches needn't be cleared.
    std::uint32_t BeginSearch() { return ++_searches; }

    // --- Avatars: one cell holds several while they cross ---
    void AddAvatarToTile(int x, int y, int z, const std::string& id);
    void RemoveAvatarFromTile(int x, int y, int z, std::string_view id);
    const std::string& GetAvatar(int x, int y, int z) const; // the first one there; empty: nobody

    // The seat that is entered from this cell, or none.
    std::optional<Tile> GetSitableTileAround(int x, int y, int z) const;

private:
    std::size_t IndexOf(int x, int y, int z) const {
        return (std::size_t(y) * _maxx + x) * _maxz + z;
    }

    Node* NodeToChange(const Tile& at); // null outside the grid

    int _maxx, _maxy, _maxz;
    std::vector<Node> _nodes;
    Trial* _trial = nullptr;                                            // the running trial
    std::unordered_map<std::size_t, std::vector<std::string>> _avatars; // key: the cell's index
    std::uint32_t _searches = 0;
};
