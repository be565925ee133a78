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

// What the player means by a tap on the room: the camera tells of taps, this sends the avatar. The
// room has one for its kind.
class AbstractWalkManager : public engine::Trackable {
public:
    using Hits = std::vector<engine::RayHit>; // nearest first

    AbstractWalkManager(CameraSystem& cameraSystem, AvatarsManager& avatarsManager, Matrix& matrix);
    virtual ~AbstractWalkManager() = default;

    Permission canWalk;
    Permission canSelectUser; // a tap on another player opens their profile

    // The player's avatar sets out: from where, to where.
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
