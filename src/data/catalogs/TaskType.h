#pragma once

#include "data/catalogs/TaskCatalogItem.h"

// What players are asked to do: the ids of the task catalog. Some numbers are unused.
enum class TaskType : int {
    // The day's tasks
    CraftOfKind = 0,
    HangOnWall = 1,
    PutOnAnother = 2,
    PlaceOfKind = 4,
    UseNewColor = 5,
    VisitNeighbour = 6,
    UseNewPattern = 7,
    PlaceWindow = 9,
    UseNewSticker = 10,
    FindWood = 11,
    FindComponent = 12,
    EmojiAtNeighbour = 13,
    EmojiOutside = 14,
    DanceAtNeighbour = 15,
    DanceOutside = 16,
    PlayTheForest = 17,
    PlayTheWindmill = 20,
    PlayTheTreeOfLife = 21,

    // The tutorial's missions
    PlaceItem = 100,
    MoveItem,
    TurnItem,
    BuySomething,
    CraftItem,
    ChangePattern,
    UseSticker,
    TapItem,
    ChangeColor,
    SendEmoji,
    Dance,
    SaySomething,
    GiveHeart,
    PutAway,
    PlayMinigame,
    VisitDisco,
    VisitLab,
    CollectWood,
    CollectRiver,
    SendBird,
};

inline TaskType TypeOf(const TaskCatalogItem& row) {
    return TaskType(row.idItem);
}
