#pragma once

#include "data/StructItemData.h"
#include "data/outside/Stations.h"
#include "protocol/Message.h"

#include <optional>
#include <string>
#include <vector>

// The stations of the outside areas that give components. Everyone in the area hears who got what;
// the player's own reward is in the bags and the wallet when its record comes, and
// `listStructItemData` is there to be shown.

// --- Birds ---

struct BirdId {
    int idBird = 0;
};
struct BirdState {
    std::optional<BirdStatus> birdStatus; // none: it is at home
};
using OutputBirdGetStatus = Request<"BirdGetStatus", BirdId>;
using IncomingBirdGetStatus = Reply<"BirdGetStatus", BirdState>;

struct BirdFlight {
    int idBird = 0;
    int birdHappiness = 0;
    int birdVelocity = 0;
    int birdStrength = 0;
};
using OutputBirdFlyOut = Request<"BirdFlyOut", BirdFlight>; // its cost is applied behind the reply
using IncomingBirdFlyOut = Reply<"BirdFlyOut", BirdState>;

struct ReturnedBird {
    int idBird = 0;
    int idInstance = 0; // of the flight
};
struct BirdReward {
    std::string idUser;
    int idBird = 0;
    int idInstanceBird = 0;
    std::vector<StructItemData> listStructItemData;
};
using OutputBirdCollectReward = Request<"BirdCollectReward", ReturnedBird>;
using IncomingBirdCollectReward = Reply<"BirdCollectReward", BirdReward>;

// --- Bubbles ---

// One comes up in the river. Asking for their status brings one such record for each that is there.
struct BubbleSpot {
    int bubbleId = 0; // its spot
    int bubbleIdInstance = 0;
};
using OutputGetBubbleStatus = Request<"GetBubbleStatus">;
using IncomingShowBubble = Reply<"ShowBubble", BubbleSpot>;

struct BubbleReward {
    std::string idUser;
    int idBubble = 0;
    int idBubbleInstance = 0;
    std::vector<StructItemData> listStructItemData;
};
using OutputBubbleComponentCollection = Request<"BubbleComponentCollection", BubbleSpot>;
using IncomingBubbleComponentCollection = Reply<"BubbleComponentCollection", BubbleReward>;

// --- Trees ---

struct ShakenTree {
    int treeId = 0;
};
struct TreeReward {
    int idTree = 0;
    std::string idUser;
    bool treeResult = false; // false: no wood this time
    std::vector<StructItemData> listStructItemData;
};
using OutputTreeComponentCollection = Request<"TreeComponentCollection", ShakenTree>;
using IncomingTreeComponentCollection = Reply<"TreeComponentCollection", TreeReward>;

// --- The temple ---

// The eyes show what the others in the circle do.
enum class TempleEyes { LEFT, IN_CIRCLE, WRONG_CODE, RIGHT_CODE };

struct OwnTempleEyes {
    TempleEyes eyesStatus = TempleEyes::LEFT;
};
struct OthersTempleEyes : OwnTempleEyes {
    std::string userId;
};
using OutputTempleEyesStatus = Request<"templeEyesStatus", OwnTempleEyes>;
using IncomingTempleEyesStatus = Reply<"templeEyesStatus", OthersTempleEyes>;

// --- Minigames ---

struct PlayedGame {
    int idGame = 0;
};
struct MiniGameReward {
    int idGame = 0;
    std::vector<StructItemData> listStructItemData;
};
using OutputOnMiniGameComplete = Request<"MiniGameComplete", PlayedGame>;
using IncomingOnMiniGameComplete = Reply<"MiniGameComplete", MiniGameReward>;
