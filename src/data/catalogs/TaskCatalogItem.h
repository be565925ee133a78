#pragma once

#include "data/catalogs/AbstractCatalogItem.h"

#include <optional>

// A kind of task or tutorial mission. Its id, a TaskType, selects its text and the code that
// notices when it is done.
class TaskCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::TASK;
    ItemType itemType() const override { return Kind; }

    int rewardStarType = 0; // the size of the gift, 0 to 2
    // An index into TaskFactory's icons. With 1, the task shows the icon of the tag that it is
    // about, and its text names that tag.
    int iconType = 0;
    std::optional<std::vector<int>> parameters;
    bool isTutorialMission = false;
    int tag = 0; // the tab of the missions screen that lists it
};
RECORD(TaskCatalogItem);
