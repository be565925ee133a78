/*
 * Moves an avatar over a room's grid as the server's ticks dictate. ReceiveTrama looks for the
 * avatar's own step in a tick and hands it to SetStateWalking, which updates the matrix, the cell
 * in _avatarData and the two ends of a glide. OnUpdate then carries the object between them. A
 * tick without a step ends the walk and may send a request for a seat. _currentTime links these
 * parts: below StepTime a glide is under way, from then on OnUpdate leaves the position alone.
 */
#include "avatars/AvatarControllerInside.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarOrientation.h"
#include "data/GameData.h"
#include "data/rooms/Matrix.h"
#include "data/rooms/TileManager.h"
#include "engine/animation/Animator.h"
#include "engine/core/World.h"
#include "protocol/avatar/Walking.h"
#include "protocol/room/RoomUsers.h"

#include <algorithm>
#include <tuple>

using engine::Vec3;

ENGINE_COMPONENT(AvatarControllerInside);

void AvatarControllerInside::Initialice(AvatarData avatarData, Matrix& matrix, bool isMyAvatar) {
    AbstractAvatarController::Initialice(std::move(avatarData), matrix, isMyAvatar);
    Qelm_Multiuser::Instance().Suscribe(this, IncomingWalkAvatars::Id);
}

// --- The server's tick ---

void AvatarControllerInside::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* tick = trama.As<IncomingWalkAvatars>();
    if (!tick || _isFalling) return;
    // A step counts in every state, so a seated avatar sets out too; without a step, only a
    // walking one arrives.
    if (const TileWalk* step = GetMyWalkData(tick->listTileWalk)) return SetStateWalking(*step);
    if (state() == State::WALKING) Arrive();
}

const TileWalk* AvatarControllerInside::GetMyWalkData(const std::vector<TileWalk>& steps) const {
    const auto mine = std::ranges::find(steps, userId(), &TileWalk::idUser);
    return mine == steps.end() ? nullptr : &*mine;
}

// Goes idle before it asks for the seat. The answer may come during that call, and going idle
// afterwards would make the seated avatar stand up.
void AvatarControllerInside::Arrive() {
    SetStateIdle();
    AvatarStructureForSeat& seat = structureForSeat();
    const AvatarData& at = avatarData();
    // The seat is requested only if the walk ended on the very cell chosen for it. Stopping
    // elsewhere leaves the wish active for a later arrival.
    if (!seat.active || !seat.tileForSeat.EqualTo({at.gridx, at.gridy, at.gridz}) ||
        !_matrix->GetSitableTileAround(at.gridx, at.gridy, at.gridz)) {
        return;
    }
    seat.active = false;
    Qelm_Multiuser::Instance().Send(
        OutputUserSeat({GameData::userInformation().userId, seat.idInstance, seat.orientation}));
}

// --- One step ---

// For each direction: the offset from the cell where a step ends to the one where it began.
static constexpr std::pair<int, int> Before[] = {{-1, 1}, {1, -1}, {-1, -1}, {1, 1},
                                                 {-1, 0}, {0, -1}, {1, 0},   {0, 1}};

static int ValidOrientation(int orientation) {
    if (AvatarOrientation::CheckValidOrientation(orientation)) return orientation;
    Qelm_DebugConsole::ErrorLog("AvatarController:LookAt",
                                "idOrientation" + std::to_string(orientation),
                                "invalid orientation");
    return AvatarData::DefaultOrientation;
}

void AvatarControllerInside::SetStateWalking(const TileWalk& step) {
    const Tile& to = step.tile;
    // Has to come before _avatarData gets the new cell, as the old coordinates say where to remove
    // the avatar.
    _matrix->RemoveAvatarFromTile(_avatarData.gridx, _avatarData.gridy, _avatarData.gridz,
                                  userId());
    _matrix->AddAvatarToTile(to.gridx, to.gridy, to.gridz, userId());

    Tile from{_avatarData.gridx, _avatarData.gridy, _avatarData.gridz};
    // Works back from the step itself, so a missed tick does no harm: a step to (5, 5) with
    // orientation 4 began at (4, 5), whatever cell was recorded. The height stays the recorded
    // one, and an invalid orientation leaves the recorded cell.
    if (AvatarOrientation::CheckValidOrientation(step.orientation)) {
        const auto [x, y] = Before[step.orientation];
        from.gridx = to.gridx + x;
        from.gridy = to.gridy + y;
    }
    // The avatar walks on from where it is. It jumps only if it has fallen far behind.
    static constexpr float farBehind = 1;
    const Vec3 start = PointOn(from.gridx, from.gridy, from.gridz);
    if (glm::distance(object().position(), start) > farBehind) object().SetPosition(start);
    _startPositionWalking = object().position();
    _finalPositionWalking = PointOn(to.gridx, to.gridy, to.gridz);
    _currentTime = 0;

    _avatarData.gridx = to.gridx;
    _avatarData.gridy = to.gridy;
    _avatarData.gridz = to.gridz;
    _avatarData.orientation = ValidOrientation(step.orientation);
    TurnTo(AvatarOrientation::DEGREES[_avatarData.orientation]);
    // Only the first step of a walk fires the trigger; the following ones let the clip run on.
    if (state() != State::WALKING) SetBodyTrigger("Walk");
    SetState(State::WALKING);
}

void AvatarControllerInside::OnUpdate() {
    AbstractAvatarController::OnUpdate();
    // A glide starts wherever the avatar is, so its length varies. With cells 0.5 apart and
    // punctual ticks, a sixth of each glide is left at the next tick and the length settles at
    // 0.6. Then 0.6 / 0.36 equals WalkClipSpeed, and the clip plays at speed 1.
    const float pace = glm::distance(_startPositionWalking, _finalPositionWalking) / StepTime;
    if (_animator) _animator->speed = state() == State::WALKING ? pace / WalkClipSpeed : 1;
    if (_currentTime >= StepTime) return;
    // The clamp makes the last mix land exactly on the final point. The state isn't checked here,
    // so a glide can finish after the walk has ended.
    _currentTime = std::min(_currentTime + world().deltaTime(), StepTime);
    object().SetPosition(
        glm::mix(_startPositionWalking, _finalPositionWalking, _currentTime / StepTime));
}

// --- Placing ---

// A little above the floor, so that carpets do not cover the soles; on a stair half a layer up.
Vec3 AvatarControllerInside::PointOn(int gridx, int gridy, int gridz) const {
    const Vec3 floor = Matrix::GetVector3FromTile(gridx, gridy, gridz) + Vec3(0, 0.02f, 0);
    const bool isStair = TileManager::IsTileTypeStair(_matrix->TypeAt(gridx, gridy, gridz));
    return isStair ? floor + Matrix::VECTOR_ADJUST_Z : floor;
}

static void LogInvalidPosition(const char* caller, int gridx, int gridy, int gridz) {
    Qelm_DebugConsole::ErrorLog(caller, "invalid position:" + Tile{gridx, gridy, gridz}.ToString(),
                                "invalid position");
}

void AvatarControllerInside::SetPosition(int gridx, int gridy, int gridz) {
    if (!_matrix->CheckValidPosition(gridx, gridy, gridz)) {
        return LogInvalidPosition("AvatarController:SetPosition", gridx, gridy, gridz);
    }
    _avatarData.gridx = gridx;
    _avatarData.gridy = gridy;
    _avatarData.gridz = gridz;
    // Ends a glide under way; otherwise the next OnUpdate would pull the avatar back onto its old
    // path.
    _currentTime = StepTime;
    object().SetPosition(PointOn(gridx, gridy, gridz));
}

void AvatarControllerInside::LookAt(int orientation) {
    const auto& [gridx, gridy, gridz] =
        std::tie(_avatarData.gridx, _avatarData.gridy, _avatarData.gridz);
    if (!_matrix->CheckValidPosition(gridx, gridy, gridz)) {
        return LogInvalidPosition("AvatarController:LookAt", gridx, gridy, gridz);
    }
    // An avatar that still glides to its recorded cell may finish while it turns; in any other
    // case it is put onto the cell at once.
    const bool isArriving =
        _currentTime < StepTime && _finalPositionWalking == PointOn(gridx, gridy, gridz);
    if (!isArriving) SetPosition(gridx, gridy, gridz);
    _avatarData.orientation = ValidOrientation(orientation);
    TurnTo(AvatarOrientation::DEGREES[_avatarData.orientation]);
}
