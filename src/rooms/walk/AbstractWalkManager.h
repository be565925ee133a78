#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "engine/physics/Physics.h"
#include "rooms/scene/Permission.h"

#include <vector>

class AbstractAvatarController;
class AbstractStationController;
class AvatarsManager;
class CameraSystem;
class Matrix;
class ObjectRoomController;

// Decides what a tap on the room means. The camera reports the tap, and this class sends the avatar
// there. Rooms and outside areas have a class each.
class AbstractWalkManager : public engine::Trackable {
public:
    using Hits = std::vector<engine::RayHit>; // nearest first

    AbstractWalkManager(CameraSystem& cameraSystem, AvatarsManager& avatarsManager, Matrix& matrix);
    virtual ~AbstractWalkManager() = default;

    Permission canWalk;
    Permission canSelectUser; // a tap on another player opens their profile

    // Raised when the player's avatar sets out, with its start and destination.
    engine::Event<const engine::Vec3&, const engine::Vec3&> OnAvatarStartWalking;
    engine::Event<AbstractStationController&> OnTapStation;

    // The placed objects among the hits; each keeps its hit as `rayCastHit`.
    static std::vector<ObjectRoomController*> GetObjectRoomControllerListUnderRay(const Hits& hits);

protected:
    virtual void OnClickToWalk(const Hits& hits, bool canMoveCamera) = 0;
    virtual void OnInterruptAvatarWalk() {}
    void OnUserSelected(AbstractAvatarController& avatarController);

    AvatarsManager& _avatarsManager;
    Matrix& _matrix;
};
