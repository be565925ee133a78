#pragma once

#include "data/catalogs/AbstractCatalogItem.h"

#include <optional>

// A kind of task or tutorial mission. Its id, the task type, selects what watches for its end, its
// text and its icon.
class TaskCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::TASK;
    ItemType itemType() const override { return Kind; }

    int rewardStarType = 0; // the size of the gift, 0 to 2
    int iconType = 0;       // 1: the text also names the tag that the task asks for
    std::optional<std::vector<int>> parameters;
    bool isTutorialMission = false;
    int tag = 0; // the tab of the missions' screen
};
RECORD(TaskCatalogItem);
