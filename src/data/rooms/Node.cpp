/*
 * Judges from the types of the cells in one column whether an avatar can stand there, and writes a
 * path as text.
 */
#include "data/rooms/Node.h"

#include "data/rooms/Matrix.h"
#include "data/rooms/TileManager.h"

bool Node::Walkable(const Matrix& matrix) const {
    // A cell in layer 0 has nothing below it, so it is never walkable.
    const Node* below = matrix.GetNode(gridx(), gridy(), gridz() - 1);
    if (!below || !TileManager::IsTileTypeFloor(below->type())) return false;
    if (!TileManager::IsTileWalkable(type()) && !TileManager::IsTileEmptyForAvatar(type()))
        return false;
    // The body must also end inside the grid: with 10 layers, a cell in layer 4 reaches up to 9
    // and passes, one in layer 5 fails.
    for (int layer = 1; layer < AMOUNT_UNITS_Z_AVATAR; ++layer) {
        const Node* above = matrix.GetNode(gridx(), gridy(), gridz() + layer);
        if (!above || !TileManager::IsTileEmptyForAvatar(above->type())) return false;
    }
    return true;
}

std::string Node::getTilesStringFromNodes(const std::vector<const Node*>& nodes) {
    std::string text;
    for (const Node* node : nodes) {
        if (!text.empty()) text += ';';
        text += node->tile.getTrama() + "," + std::to_string(node->orientation);
    }
    return text;
}
