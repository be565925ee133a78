#pragma once

#include "data/bags/BagItems.h"
#include "data/catalogs/TaskCatalogItem.h"

// A task or a tutorial mission that the player has been given; found by its instance id.
class TaskBagItem final : public OwnedItem<TaskCatalogItem> {
public:
    TaskBagItem(TaskCatalogItem& row, std::string idInstance, std::int64_t timeStamp = 0)
        : OwnedItem(row, std::move(idInstance), 1, timeStamp) {}

    const std::string& idInstance() const { return getIdForHashTable(); }

    bool complete = false;      // done; for missions: the reward is collected too
    bool rellorable = false;    // may be exchanged for another
    bool taskToCollect = false; // for missions: done, but the reward isn't collected yet
    int parameterId = 0;        // what the task is about: a tag, a component, a room, a minigame
};

// Reads the record of one task; null when its kind of task is unknown.
std::shared_ptr<TaskBagItem> TaskBagItemFromTrama(const services::DataObject& object);
