#pragma once

#include "data/rooms/Node.h"
#include "protocol/Message.h"

#include <string>
#include <vector>

// Walking indoors: the player sends a path, and the server's ticks bring everybody's steps.
struct WalkPath {
    std::string idUser;
    std::vector<const Node*> nodes; // only read while the request is sent
    Tile startPosition;
    Tile finalPosition;
};
using OutputWalkAvatars = Request<"WalkAvatars", WalkPath>;

struct WalkTick {
    std::vector<TileWalk> listTileWalk;
};
using IncomingWalkAvatars = Reply<"WalkAvatars", WalkTick>;

// Outside areas have no cells: avatars walk to a point.
struct WalkTarget {
    std::string idUser;
    float positionx = 0;
    float positiony = 0;
    float positionz = 0;
};
using OutputWalkOutside = Request<"UserWalkOutside", WalkTarget>;
using IncomingWalkOutside = Reply<"UserWalkOutside", WalkTarget>;
