/*
 * Supplies guides with their steps while the player is in the hub. MakeStep looks up the id in a
 * table that pairs a button of the hub with an optional test for rooms, and gives the entry to a
 * single step class that does the leading.
 */
#include "guides/UI_ZaredoZadedServices.h"

#include "data/GameData.h"
#include "data/rooms/RoomInformation.h"
#include "guides/TutorialMissionGoStepLeaveZaredoZaded.h"

#include <map>

ENGINE_COMPONENT(UI_ZaredoZadedServices);

UI_CommonReferences* UI_ZaredoZadedServices::commonReferences() const {
    return GetComponent<UI_ZaredoZadedReferences>();
}

bool UI_ZaredoZadedServices::IsDone(TutorialMissionStepsId step) const {
    return step == TutorialMissionStepsId::CLOSE_CATALOG; // always done: the hub has no store
}

// The row for neighbours negates this but also asks for a private room, so public rooms match
// neither.
static bool IsOwn(const RoomInformation& room) {
    return room.IsPrivateRoom() && IsPlayer(room.userId);
}

std::unique_ptr<TutorialMissionGoAbstractStep>
UI_ZaredoZadedServices::MakeStep(TutorialMissionStepsId step) {
    using enum TutorialMissionStepsId;
    using References = UI_ZaredoZadedReferences;
    using Way = TutorialMissionGoStepLeaveZaredoZaded::Way;
    using Room = const RoomInformation&;
    // The table outlives the hub's scene, so it holds pointers to members instead of buttons; the
    // step applies them to the references it is given. GO_TO_ANY_ROOM simply leads home.
    static const std::map<TutorialMissionStepsId, Way> ways = {
        {GO_HOME, {&References::btnMyRooms, IsOwn}},
        {GO_TO_ANY_ROOM, {&References::btnMyRooms, IsOwn}},
        {GO_NEIGHBOUR,
         {&References::btnNeighbours,
          [](Room room) { return room.IsPrivateRoom() && !IsOwn(room); }}},
        {GO_TO_DISCO, {&References::btnBoulevard, [](Room room) { return room.IsDiscoRoom(); }}},
        {GO_TO_LAB, {&References::btnBoulevard, [](Room room) { return room.IsLabRoom(); }}},
        {GO_TO_PARK, {&References::btnPark}},
        {GO_TO_FOREST, {&References::btnForest}},
    };
    const auto way = ways.find(step);
    if (way == ways.end()) return nullptr;
    // The step copies the row but keeps a reference to the component, so it must not be used after
    // the hub's scene is gone.
    return std::make_unique<TutorialMissionGoStepLeaveZaredoZaded>(*GetComponent<References>(),
                                                                   way->second);
}
