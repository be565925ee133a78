#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/rooms/Tile.h"
#include "rooms/walk/AbstractWalkManager.h"

// Taps inside a room. Each object under the finger has its turn, nearest first: it reacts itself,
// or it is a seat, or the avatar walks onto it. The way is found here and walked by the server.
class WalkInsideManager final : public AbstractWalkManager, public IReceiveTrama {
public:
    WalkInsideManager(CameraSystem& cameraSystem, AvatarsManager& avatarsManager, Matrix& matrix);

    // Once for each cell before a seat that cannot be reached.
    engine::Event<ObjectRoomController&> OnTilesNosAvailableOnThisSeat;

    // False when the avatar is there already, or there is no way.
    bool WalkToTile(const Tile& tile);

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

private:
    void OnClickToWalk(const Hits& hits, bool canMoveCamera) override;
    bool CheckSittableTile(ObjectRoomController& object);
    bool WalkOnto(const ObjectRoomController& object);

    engine::Ref<ObjectRoomController> _tappedSeat;
};
