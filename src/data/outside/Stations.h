#pragma once

#include "data/Record.h"

#include <cstdint>
#include <string>

// A bird that flies for a player. Times are milliseconds.
struct BirdStatus {
    int idInstance = 0;
    std::string userId;
    std::string roomIdInstance;
    int idBird = 0;
    int happiness = 0;
    int velocity = 0;
    int strength = 0;
    std::int64_t timeStamp = 0;
    std::int64_t timeStampEnd = 0;
    std::int64_t timeStampLeft = 0; // time until the bird returns

    void SetTutorialTime(); // sets a flight of five seconds
};
RECORD(BirdStatus);

// A bubble of the river.
struct BubbleData {
    int id = 0;
    int idInstance = 0;
    bool isInUse = false;
};
RECORD(BubbleData);
