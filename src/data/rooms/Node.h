#pragma once

#include "data/rooms/Tile.h"

#include <cstdint>
#include <string>
#include <vector>

class Matrix;

// One cell of a room's grid, and a step of a path through it.
struct Node {
    // How many layers an avatar's body fills.
    static constexpr int AMOUNT_UNITS_Z_AVATAR = 6;

    Tile tile;
    std::string _idInstanceObject; // the object that fills the cell; empty: none
    bool isCarpet = false;

    // These belong to the last search only.
    bool closed = false;
    int orientation = 0; // facing on arrival, 0 to 7
    int gCost = 0, hCost = 0;
    Node* parent = nullptr;
    std::uint32_t search = 0;
    std::uint32_t openedAs = 0; // order of discovery, which decides ties

    int gridx() const { return tile.gridx; }
    int gridy() const { return tile.gridy; }
    int gridz() const { return tile.gridz; }
    TileTypes type() const { return tile.type; }
    int fCost() const { return gCost + hCost; }

    void SetType(TileTypes type, std::string_view idInstance) {
        tile.type = type;
        _idInstanceObject = idInstance;
    }

    // Whether an avatar can stand here: floor below, and room for its body.
    bool Walkable(const Matrix& matrix) const;

    // The path as the server reads it: "x,y,z,orientation;...".
    static std::string getTilesStringFromNodes(const std::vector<const Node*>& nodes);
};
