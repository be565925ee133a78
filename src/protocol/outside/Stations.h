#pragma once

#include "data/StructItemData.h"
#include "data/outside/Stations.h"
#include "protocol/Message.h"

#include <optional>
#include <string>
#include <vector>

// The stations of the outside areas that give components. Everyone in the area hears who got what.
// The player's own reward is in his bags and wallet before the reply is delivered:
// `listStructItemData` is only for showing it.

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
using OutputBirdFlyOut = Request<"BirdFlyOut", BirdFlight>; // its cost is applied after the reply
using IncomingBirdFlyOut = Reply<"BirdFlyOut", BirdState>;

struct ReturnedBird {
    int idBird = 0;
    int idInstance = 0; // identifies the flight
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

// A bubble comes up in the river. OutputGetBubbleStatus brings one such record for each bubble.
struct BubbleSpot {
    int bubbleId = 0; // the spot where it comes up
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

// What a player does in the temple's circle; the temple's eyes show it to the others.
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
