/*
 * Describes a task row key by key, without the shared groups. The size of the gift is read from
 * "taskRewardStarsType", which differs from the member's name.
 */
#include "data/catalogs/TaskCatalogItem.h"

#include "data/catalogs/CatalogKeys.h"

template<>
struct Describe<TaskCatalogItem> {
    static constexpr RecordInfo Info{"TaskCatalogItem"};
    static void Keys(auto& key, auto& r) {
        key("idItem", r.idItem);
        key("taskRewardStarsType", r.rewardStarType);
        key("iconType", r.iconType);
        key("parameters", r.parameters);
        key("activeInCatalog", r.activeInCatalog);
        key("orderInCatalog", r.orderInCatalog);
        key("isTutorialMission", r.isTutorialMission);
        key("tag", r.tag);
    }
};
DEFINE_RECORD(TaskCatalogItem);
