/*
 * Handles taps in the outside areas, where the avatar walks to points in space and not along grid
 * cells. Each tap is tested for a station, then a trader, then the ground, and the first kind
 * found decides what happens. _npcControllerWalkingTo remembers the trader being walked to, so
 * that setting out for another goal can call that walk off. Walks to traders and to the ground end
 * in CommitWalk.
 */
#include "rooms/walk/WalkOutsideManager.h"

#include "avatars/AvatarsManager.h"
#include "engine/core/SceneObject.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/walk/NpcClickController.h"

#include <algorithm>
#include <utility>

using engine::SceneObject;

static AbstractStationController* TappedStation(const AbstractWalkManager::Hits& hits) {
    for (const engine::RayHit& hit : hits) {
        // The component may sit on the object hit or on its direct parent, so both are looked at,
        // the object first. A station that can't be tapped is passed over, and the search goes on
        // with the hits behind it.
        for (SceneObject* object :
             {hit.object.get(), hit.object ? hit.object->parent() : nullptr}) {
            auto* station = object ? object->GetComponent<AbstractStationController>() : nullptr;
            if (station && station->canTap) return station;
        }
    }
    return nullptr;
}

static GenericNpcController* TappedNpc(const AbstractWalkManager::Hits& hits) {
    for (const engine::RayHit& hit : hits) {
        auto* click = hit.object ? hit.object->GetComponent<NpcClickController>() : nullptr;
        if (click && click->GetNpcController()) return click->GetNpcController();
    }
    return nullptr;
}

void WalkOutsideManager::OnClickToWalk(const Hits& hits, bool canMoveCamera) {
    AbstractAvatarController* avatar = _avatarsManager.myAvatarController();
    if (!avatar) return;
    if (AbstractStationController* station = TappedStation(hits)) {
        OnTapStation.Invoke(*station);
        CurrentRoom* room = CurrentRoom::Instance();
        const bool setsOut = avatar->avatarComponentCollectionController().TapStation(*station);
        // If the avatar doesn't set out, a walk to a trader that is already under way goes on
        // undisturbed.
        if (!setsOut) return;
        CancelWalkToNpc();
        if (room) room->StartWalking();
        return;
    }
    if (GenericNpcController* npc = TappedNpc(hits)) {
        // Comes before the check of canWalk: talking to a trader close by needs no walk, so it
        // works even while walking is held.
        if (npc->CanTap()) return npc->OnNPCClicked();
        if (!canWalk) return;
        // Must come before WalkToNpc and the assignment. After them it would call off the walk
        // that has just begun.
        CancelWalkToNpc();
        npc->WalkToNpc();
        _npcControllerWalkingTo = npc;
        return CommitWalk(*avatar, npc->GetWalkPosition());
    }
    const auto floor = std::ranges::find_if(hits, [](const engine::RayHit& hit) {
        return hit.object && hit.object->name() == "Collider";
    });
    if (floor == hits.end() || !canWalk || !canMoveCamera) return;
    CancelWalkToNpc();
    CommitWalk(*avatar, floor->point);
}

// Makes sure that passing the NPC on the way elsewhere doesn't start a conversation.
void WalkOutsideManager::CancelWalkToNpc() {
    // The exchange empties the field before the call, so a trader is told at most once for each
    // walk. With no trader stored, nothing happens.
    if (const auto npc = std::exchange(_npcControllerWalkingTo, nullptr)) npc->CancelWalkToNpc();
}

void WalkOutsideManager::CommitWalk(AbstractAvatarController& avatar, const engine::Vec3& point) {
    // Read before WalkTo, so that the event reports where the avatar stood when it set out.
    const engine::Vec3 start = avatar.object().position();
    avatar.avatarComponentCollectionController().WalkTo(point);
    if (CurrentRoom* room = CurrentRoom::Instance()) room->StartWalking();
    OnAvatarStartWalking.Invoke(start, point);
}

void WalkOutsideManager::OnInterruptAvatarWalk() {
    if (auto* avatar = _avatarsManager.myAvatarController()) avatar->StopWalking();
}
