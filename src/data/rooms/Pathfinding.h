#pragma once

#include "data/rooms/Node.h"

#include <vector>

class Matrix;

// The way of an avatar through a room: in eight directions on a layer, from layer to layer by
// stairs, around blocked corners.
struct Pathfinding {
    // The cells to walk, without the first and with the last, each with the facing on arrival.
    // Empty when there is no way, or nowhere to go.
    static std::vector<const Node*> FindPath(int x, int y, int z, int finalX, int finalY,
                                             int finalZ, Matrix& matrix);

    // 0 to 7, for a step from one cell to the next.
    static int getOrientationFromNodes(int x0, int y0, int x1, int y1);
};
