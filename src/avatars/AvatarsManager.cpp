/*
 * Keeps the list of avatars in the room and applies the server's messages to them. AddAvatar gives
 * a skeleton its controller, enters it on its tile in the matrix and lists it, and RemoveAvatar
 * takes these steps back. ReceiveTrama passes each message to a handler, which looks the avatar up
 * by user id and changes nothing if there is none. The subscription lasts from the constructor to
 * Destroy. The matrix is held by reference, so it must stay alive as long as avatars are added,
 * removed or seated.
 */
#include "avatars/AvatarsManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarControllerInside.h"
#include "avatars/AvatarControllerOutside.h"
#include "avatars/AvatarCustomizationController.h"
#include "avatars/AvatarOrientation.h"
#include "data/GameData.h"
#include "data/rooms/Matrix.h"
#include "data/rooms/TileManager.h"
#include "protocol/avatar/Actions.h"
#include "protocol/avatar/Walking.h"
#include "protocol/room/RoomUsers.h"
#include "protocol/user/UserStatistics.h"

#include <algorithm>

using engine::SceneObject;

// Suscribe and Unsuscribe share this list, so they always match. A new kind of message needs an
// entry here and a branch in ReceiveTrama.
static constexpr Qelm_Multiuser::Ids Tramas = {
    IncomingWalkOutside::Id, IncomingUserPlayAnimation::Id, IncomingUserSeat::Id,
    IncomingUserLevelUp::Id, IncomingChangeAvatarStatistic::Id};

AvatarsManager::AvatarsManager(SceneObject& avatarsContainer, Matrix& matrix, const Tile& startTile)
    : _avatarsContainer(&avatarsContainer), _matrix(matrix), _startTile(startTile) {
    Qelm_Multiuser::Instance().Suscribe(this, Tramas);
}

void AvatarsManager::Destroy() {
    if (auto* bus = Qelm_Multiuser::InstanceIfAny()) bus->Unsuscribe(this, Tramas);
    // The list is emptied before the first avatar is destroyed, so whatever runs during
    // DestroyAvatar finds no avatars here and cannot disturb the loop. It also leaves nothing to
    // destroy when the destructor calls Destroy a second time.
    for (const auto& avatar : std::exchange(_listAvatars, {})) {
        if (avatar) avatar->DestroyAvatar();
    }
}

// --- Coming and going ---

AbstractAvatarController& AvatarsManager::AddAvatar(AvatarData avatarData,
                                                    AvatarCustomizationController& skeleton,
                                                    bool isInside, int idRoom, bool isMyAvatar) {
    // Copied first, because avatarData is moved into the controller below while the id is still
    // needed for the tile and the player check.
    const std::string idUser = avatarData.userInformation.userId;
    if (isInside &&
        !_matrix.CheckValidPosition(avatarData.gridx, avatarData.gridy, avatarData.gridz)) {
        Qelm_DebugConsole::ErrorLog("CheckAvatarValidPosition:AddAvatar",
                                    "idAvatar:" + idUser +
                                        " position:" + std::to_string(avatarData.gridx) + "," +
                                        std::to_string(avatarData.gridy),
                                    "invalid position");
        // The avatar is kept rather than refused. All three coordinates are replaced together, so
        // that it never stands on a mixture of two tiles.
        avatarData.gridx = _startTile.gridx;
        avatarData.gridy = _startTile.gridy;
        avatarData.gridz = _startTile.gridz;
    }
    SceneObject& object = skeleton.object();
    // Keep::World preserves the placement and size the skeleton has in the world when the
    // container becomes its parent.
    object.SetParent(_avatarsContainer, SceneObject::Keep::World);

    AbstractAvatarController* added = nullptr;
    if (isInside) {
        added = &object.AddComponent<AvatarControllerInside>();
        added->Initialice(std::move(avatarData), _matrix, isMyAvatar);
    } else {
        static constexpr int park = 1000;
        auto& outside = object.AddComponent<AvatarControllerOutside>();
        outside.Initialice(std::move(avatarData), _matrix, isMyAvatar,
                           idRoom == park ? AvatarControllerOutside::SPEED_PARK
                                          : AvatarControllerOutside::SPEED_FOREST);
        // Passing every outdoor avatar's event on through the manager lets listeners subscribe
        // once instead of to each avatar.
        outside.OnAvatarStartWalkingOutside += {this, &AvatarsManager::RelayStartWalking};
        added = &outside;
    }
    // Read back from the controller, since the local record has been moved from. It includes the
    // start tile if the position was replaced.
    const AvatarData& at = added->avatarData();
    _matrix.AddAvatarToTile(at.gridx, at.gridy, at.gridz, idUser);
    _listAvatars.push_back(added);
    if (IsPlayer(idUser)) _myAvatarController = added;
    return *added;
}

bool AvatarsManager::RemoveAvatar(std::string_view idUser) {
    // Goes from the newest entry to the oldest: if a user is listed twice, the later avatar is
    // removed and the earlier one stays.
    for (auto each = _listAvatars.rbegin(); each != _listAvatars.rend(); ++each) {
        AbstractAvatarController* avatar = *each;
        if (!avatar || avatar->userId() != idUser) continue;
        const AvatarData& at = avatar->avatarData();
        // The position is a reference into the avatar, so the tile has to be cleared before
        // DestroyAvatar.
        _matrix.RemoveAvatarFromTile(at.gridx, at.gridy, at.gridz, idUser);
        // The base of a reverse iterator lies one past its element, hence the step forward. For
        // the last of three entries, each.base() is the end of the list, and
        // std::next(each).base() points to index 2, the entry itself.
        _listAvatars.erase(std::next(each).base());
        avatar->DestroyAvatar();
        return true;
    }
    return false;
}

// --- Who is here ---

AbstractAvatarController* AvatarsManager::GetAvatar(std::string_view idUser) const {
    // Entries can be null references, which have to be skipped before the id is read.
    const auto found = std::ranges::find_if(
        _listAvatars, [&](const auto& each) { return each && each->userId() == idUser; });
    return found == _listAvatars.end() ? nullptr : found->get();
}

UserInformation* AvatarsManager::GetAvatarUserInformation(std::string_view idUser) const {
    AbstractAvatarController* avatar = GetAvatar(idUser);
    return avatar ? &avatar->userInformation() : nullptr;
}

AbstractAvatarController* AvatarsManager::Find(std::string_view idUser, const char* caller,
                                               const std::string& what) const {
    AbstractAvatarController* avatar = GetAvatar(idUser);
    if (!avatar) Qelm_DebugConsole::ErrorLog(caller, what, "id Avatar not Found");
    return avatar;
}

// --- Seats ---

static std::optional<Tile> SeatBeside(const AbstractAvatarController& avatar,
                                      const Matrix& matrix) {
    const AvatarData& at = avatar.avatarData();
    return matrix.GetSitableTileAround(at.gridx, at.gridy, at.gridz);
}

bool AvatarsManager::CanSeat(std::string_view idUser) const {
    const auto* avatar = Find(idUser, "AvatarsManager:CanSeat", "idUser:" + std::string(idUser));
    return avatar && SeatBeside(*avatar, _matrix);
}

void AvatarsManager::SetSeat(std::string_view idUser, std::string_view, int) {
    auto* avatar = Find(idUser, "AvatarsManager:TrySeat", "idUser:" + std::string(idUser));
    const auto seat = avatar ? SeatBeside(*avatar, _matrix) : std::nullopt;
    if (!seat) return;
    // The facing follows from the tile of the seat that was found, not from the arguments. A tile
    // orientation of 1, for instance, becomes direction 7, which is a yaw of 270 degrees.
    avatar->SetSeat(AvatarOrientation::GetAvatarSeatOrientationFromTypeFlip(
        TileManager::GetTileTypeOrientation(seat->type)));
}

// --- What the server says ---

void AvatarsManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (const auto* animation = trama.As<IncomingUserPlayAnimation>()) {
        PlayAnimation(*animation);
    } else if (const auto* seat = trama.As<IncomingUserSeat>()) {
        SetSeat(seat->idUser, seat->idInstance, seat->orientation);
    } else if (const auto* changes = trama.As<IncomingChangeAvatarStatistic>()) {
        ChangeStatistics(changes->listUserStatisticInformation);
    } else if (const auto* target = trama.As<IncomingWalkOutside>()) {
        WalkOutside(*target);
    } else if (const auto* reached = trama.As<IncomingUserLevelUp>()) {
        LevelUp(*reached);
    }
}

void AvatarsManager::PlayAnimation(const AvatarAnimation& animation) {
    auto* avatar =
        Find(animation.idUser, "AvatarsManager:SetAction",
             "idAvatar:" + animation.idUser + " idAction:" + std::to_string(animation.idAnimation));
    if (avatar) avatar->SetStateAnimation(animation.idAnimation);
}

void AvatarsManager::ChangeStatistics(const std::vector<UserStatisticInformation>& changes) {
    for (const UserStatisticInformation& change : changes) {
        UserInformation* user = GetAvatarUserInformation(change.userId);
        // A change for a player who is not here is passed over without a log entry, and the rest
        // of the list is still applied.
        if (!user) continue;
        user->Apply(change);
        if (change.userStatisticId == UserStatistic::ENERGY && change.userStatisticValue <= 0) {
            Qelm_AnalyticsManager::Instance().CustomEvent("custom_run_out_of_energy");
        }
    }
}

// Skips the player's own avatar, which is walking already. LevelUp skips it too, because its record
// is up to date.
void AvatarsManager::WalkOutside(const WalkTarget& target) {
    auto* avatar =
        Find(target.idUser, "AvatarsManager:SetWalkOutside", "idAvatar:" + target.idUser);
    // The null test is needed by itself: when the player's own avatar is present, a null pointer
    // differs from it and would pass the comparison.
    if (!avatar || avatar == _myAvatarController) return;
    avatar->SetPosition({target.positionx, target.positiony, target.positionz});
}

void AvatarsManager::LevelUp(const ReachedLevel& reached) {
    auto* avatar = Find(reached.idUser, "AvatarsManager:SetLevelUp",
                        "idAvatar:" + reached.idUser + " level:" + std::to_string(reached.level));
    if (avatar && avatar != _myAvatarController) avatar->userInformation().level = reached.level;
}
