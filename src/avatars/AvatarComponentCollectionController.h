#pragma once

#include "avatars/AbstractStationController.h"

class AbstractAvatarController;

// Takes the player's avatar to the station that was tapped, and taps it there; or to a place
// outside where it then stands in nobody.
class AvatarComponentCollectionController {
public:
    explicit AvatarComponentCollectionController(AbstractAvatarController& avatarController)
        : _avatarController(avatarController) {}

    // At once when it is in reach; true: it sets out. Other players' avatars ignore it.
    bool TapStation(AbstractStationController& station);
    bool IsAvatarInRadius(const engine::Vec3& point, float radius) const;

    // Others may run for the same thing: of two one makes room.
    void WalkTo(const engine::Vec3& point);
    void Stay() { _looksAround = false; } // where it has been stopped

    void Update(); // every frame

private:
    bool GoAside(const AbstractStationController& station); // if it would stand in somebody
    void Tap(AbstractStationController& station);
    void MakeRoom();

    AbstractAvatarController& _avatarController;
    engine::Ref<AbstractStationController> _stationController; // while it walks there
    bool _isGoingAside = false;
    bool _looksAround = false; // when it arrives
};
