/*
 * Turns taps inside a room into requests to the server. A tap is tried on each object hit as an
 * extra action, then as a seat, then as a surface to walk on. Both seats and surfaces end in
 * WalkToTile, which finds a path over the Matrix and sends it. A seat that was tapped is
 * remembered with the avatar, so that ReceiveTrama can choose another cell when a different player
 * gets there first.
 */
#include "rooms/walk/WalkInsideManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "data/rooms/Matrix.h"
#include "data/rooms/Pathfinding.h"
#include "data/rooms/TileManager.h"
#include "protocol/avatar/Walking.h"
#include "protocol/room/RoomUsers.h"
#include "rooms/objects/ObjectRoomController.h"

#include <algorithm>
#include <cmath>

WalkInsideManager::WalkInsideManager(CameraSystem& cameraSystem, AvatarsManager& avatarsManager,
                                     Matrix& matrix)
    : AbstractWalkManager(cameraSystem, avatarsManager, matrix) {
    Qelm_Multiuser::Instance().Suscribe(this, IncomingUserSeat::Id);
}

void WalkInsideManager::OnClickToWalk(const Hits& hits, bool) {
    if (!canWalk) return;
    for (ObjectRoomController* object : GetObjectRoomControllerListUnderRay(hits)) {
        // The order matters: the first check that returns true ends the tap, so a seat is sat on
        // before it is treated as a floor.
        if (object->SelectObjectForExtraProp() || CheckSittableTile(*object) || WalkOnto(*object)) {
            return;
        }
    }
}

// Nobody walks up walls: a surface must be nearly level.
static bool IsLevel(const engine::Vec3& normal) {
    // The vertical part of a unit normal is the cosine of its slope, and cos 35° is about 0.82. A
    // slope of 30° gives 0.87 and passes, one of 45° gives 0.71 and fails.
    static const float steepest = std::cos(glm::radians(35.0f));
    const float length = glm::length(normal);
    // A normal of length zero counts as level, which also avoids dividing by zero.
    return length == 0 || normal.y / length > steepest;
}

bool WalkInsideManager::WalkOnto(const ObjectRoomController& object) {
    const engine::RayHit& hit = object.rayCastHit;
    Tile above = Matrix::GetTileFromVector3(hit.point - Matrix::VECTOR_ADJUST_Z);
    // The hit point gives the cell of the surface itself, and the avatar stands in the one above:
    // a hit in gridz 2 leads to gridz 3.
    ++above.gridz;
    if (!IsLevel(hit.normal) || !WalkToTile(above)) return false;
    // Drops an earlier wish to sit, now that the avatar is heading elsewhere. This happens after
    // WalkToTile has succeeded, so a tap that leads nowhere leaves the wish alone.
    _avatarsManager.myAvatarController()->structureForSeat().active = false;
    return true;
}

static Tile CellOf(const AbstractAvatarController& avatar) {
    const AvatarData& at = avatar.avatarData();
    return {at.gridx, at.gridy, at.gridz};
}

bool WalkInsideManager::CheckSittableTile(ObjectRoomController& object) {
    AbstractAvatarController* avatar = _avatarsManager.myAvatarController();
    if (!avatar) return false;
    std::vector<Tile> candidates = object.GetPossiblesPositionsForSeat();
    const std::string& idUser = GameData::userInformation().userId;
    const std::string& idInstance = object.roomObjectData().idInstance;
    const auto orientation = [](const Tile& cell) {
        return TileManager::GetTileTypeOrientation(cell.type);
    };
    // First case: the avatar already stands on one of the seat's cells. No walk is needed, so the
    // request to sit goes out at once.
    for (const Tile& cell : candidates) {
        if (!cell.EqualTo(CellOf(*avatar)) || !_avatarsManager.CanSeat(idUser)) continue;
        // Skips the cell if another avatar came to it first: that one may be sitting there.
        if (_matrix.GetAvatar(cell.gridx, cell.gridy, cell.gridz) != idUser) continue;
        avatar->structureForSeat().active = false;
        object.StartSelectionEffect();
        Qelm_Multiuser::Instance().Send(OutputUserSeat({idUser, idInstance, orientation(cell)}));
        return true;
    }
    // Tries free seats first: the avatar sits down beside others as long as there is room.
    const auto isFree = [this](const Tile& cell) {
        return _matrix.GetAvatar(cell.gridx, cell.gridy, cell.gridz).empty();
    };
    // Stable, so that within the free and the occupied cells the object's own order is kept. If A
    // is occupied and B and C are free, the order becomes B, C, A.
    std::ranges::stable_partition(candidates, isFree);
    for (const Tile& cell : candidates) {
        if (!WalkToTile(cell)) {
            OnTilesNosAvailableOnThisSeat.Invoke(object);
            continue;
        }
        object.StartSelectionEffect();
        // If somebody else takes this seat first, ReceiveTrama looks for another one on the object.
        _tappedSeat = isFree(cell) ? &object : nullptr;
        // Set after WalkToTile has accepted the cell, so the wish names the cell the avatar is
        // really heading for.
        avatar->structureForSeat().SetInformation(cell, idInstance, orientation(cell));
        return true;
    }
    return false;
}

// If another player has just taken the seat that the avatar is walking to, sends it to the next.
void WalkInsideManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* taken = trama.As<IncomingUserSeat>();
    AbstractAvatarController* avatar = _avatarsManager.myAvatarController();
    if (!taken || !avatar || !_tappedSeat) return;
    const AvatarStructureForSeat& wish = avatar->structureForSeat();
    const Tile& place = wish.tileForSeat;
    // Being on the same object is not enough, as it may have several seats: the Matrix must also
    // show that player on the very cell the avatar wants.
    if (wish.active && taken->idInstance == wish.idInstance &&
        _matrix.GetAvatar(place.gridx, place.gridy, place.gridz) == taken->idUser) {
        // The lost cell now counts as occupied and is tried after the free ones. If the avatar
        // then heads for an occupied cell, _tappedSeat becomes null and later messages no longer
        // redirect it.
        CheckSittableTile(*_tappedSeat);
    }
}

bool WalkInsideManager::WalkToTile(const Tile& tile) {
    const Node* target = _matrix.GetNode(tile.gridx, tile.gridy, tile.gridz);
    if (!target || !target->Walkable(_matrix)) return false;
    const AbstractAvatarController* avatar = _avatarsManager.myAvatarController();
    if (!avatar) {
        Qelm_DebugConsole::ErrorLog("InputWalkManager:ClickWalkingMode", "",
                                    "myAvatarController == null");
        return false;
    }
    const Tile start = CellOf(*avatar);
    auto path = Pathfinding::FindPath(start.gridx, start.gridy, start.gridz, tile.gridx, tile.gridy,
                                      tile.gridz, _matrix);
    if (path.empty()) return false;
    // Sends the whole path together with both ends. The avatar isn't moved here, and the event
    // below follows only once a path has been sent.
    Qelm_Multiuser::Instance().Send(
        OutputWalkAvatars({GameData::userInformation().userId, std::move(path), start, tile}));
    AudioManager::Instance().Play(AUDIO_CLIPS::AVATAR_CLICK);
    OnAvatarStartWalking.Invoke(Matrix::GetVector3FromTile(start),
                                Matrix::GetVector3FromTile(tile));
    return true;
}
