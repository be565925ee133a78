#pragma once

#include "avatars/AbstractStationController.h"

class AbstractAvatarController;

// Walks the player's avatar to a tapped station, and uses the station on arrival. Also walks it to
// any other point outside, where it doesn't stop inside another avatar.
class AvatarComponentCollectionController {
public:
    explicit AvatarComponentCollectionController(AbstractAvatarController& avatarController)
        : _avatarController(avatarController) {}

    // Uses the station at once if it is in reach. Otherwise the avatar sets out for it, and the
    // result is true. Does nothing for other players' avatars.
    bool TapStation(AbstractStationController& station);
    bool IsAvatarInRadius(const engine::Vec3& point, float radius) const;

    // Walks to the point. If another avatar stands there on arrival, this one steps aside.
    void WalkTo(const engine::Vec3& point);
    void Stay() { _looksAround = false; }      // called after a stop: the avatar won't step aside
    void LookAround() { _looksAround = true; } // steps aside, once it stands, as after a walk

    void Update(); // every frame

private:
    // Walks to a free side of the station if another avatar is in the way. True if it does.
    bool GoAside(const AbstractStationController& station);
    void Tap(AbstractStationController& station);
    void MakeRoom();

    AbstractAvatarController& _avatarController;
    engine::Ref<AbstractStationController> _stationController; // the avatar is walking to it
    bool _isGoingAside = false;
    bool _looksAround = false; // on arrival it steps aside if somebody stands there
};
