#pragma once

#include "data/rooms/Node.h"

#include <vector>

class Matrix;

// Finds an avatar's path through a room: in eight directions on a layer, between layers by stairs,
// and around blocked corners.
struct Pathfinding {
    // The cells to walk, without the start but with the target. Each has the avatar's facing on
    // arrival. Empty if there is no path, or if the avatar is there already.
    static std::vector<const Node*> FindPath(int x, int y, int z, int finalX, int finalY,
                                             int finalZ, Matrix& matrix);

    // The facing, 0 to 7, of a step from one cell to the next.
    static int getOrientationFromNodes(int x0, int y0, int x1, int y1);
};
