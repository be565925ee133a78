#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/rooms/Tile.h"
#include "rooms/walk/AbstractWalkManager.h"

// Taps inside a room. Tries the objects under the finger, nearest first, until one reacts to the
// tap, offers a seat or can be walked on. The path is found here; the server sends the steps.
class WalkInsideManager final : public AbstractWalkManager, public IReceiveTrama {
public:
    WalkInsideManager(CameraSystem& cameraSystem, AvatarsManager& avatarsManager, Matrix& matrix);

    // Raised when a seat is tapped: once for each cell in front of it that was tried and can't be
    // reached.
    engine::Event<ObjectRoomController&> OnTilesNosAvailableOnThisSeat;

    // False if the avatar is there already, or no path leads there.
    bool WalkToTile(const Tile& tile);

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

private:
    void OnClickToWalk(const Hits& hits, bool canMoveCamera) override;
    bool CheckSittableTile(ObjectRoomController& object);
    bool WalkOnto(const ObjectRoomController& object);

    engine::Ref<ObjectRoomController> _tappedSeat;
};
