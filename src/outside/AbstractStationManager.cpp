/*
 * Gives station managers their lookup of parts by path and a way to start the reward animation in
 * the current room's UI.
 */
#include "outside/AbstractStationManager.h"

#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/UI_RoomReferences.h"

#include <string>

using engine::SceneObject;

SceneObject* AbstractStationManager::Part(std::string_view path) const {
    // The search starts at the parent, so paths must not include the area's own name.
    const SceneObject* area = object().parent();
    return area ? area->FindPath(path) : nullptr;
}

SceneObject* AbstractStationManager::Part(std::string_view group, std::string_view name, int number,
                                          std::string_view end) const {
    // "Trees", "Tree", 3 and "/Top" become "Trees/Tree_3/Top"; `end` brings its own slash.
    return Part(std::string(group) + "/" + std::string(name) + "_" + std::to_string(number) +
                std::string(end));
}

void AbstractStationManager::StartComponentsAnimation(
    TreeController* tree, const engine::Vec3& source, const Rewards& rewards, float delay,
    const ComponentCollectionAnimation::Look& look) {
    const CurrentRoom* room = CurrentRoom::Instance();
    // Without a current room nothing plays, and the caller isn't told.
    if (!room) return;
    if (auto* animation = room->GetRoomUIReferences()->GetComponent<ComponentCollectionAnimation>())
        animation->StartComponentsAnimation(tree, source, rewards, delay, look);
}
