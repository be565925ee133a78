#include "avatars/AvatarComponentCollectionController.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AbstractAvatarController.h"
#include "data/GameData.h"
#include "protocol/avatar/Walking.h"

using engine::Vec3;

// Everyone else sees it walk to the same point.
static void TellServer(const Vec3& point) {
    Qelm_Multiuser::Instance().Send(
        OutputWalkOutside({GameData::userInformation().userId, point.x, point.y, point.z}));
}

bool AvatarComponentCollectionController::IsAvatarInRadius(const Vec3& point, float radius) const {
    return glm::distance(_avatarController.object().position(), point) < radius;
}

bool AvatarComponentCollectionController::TapStation(AbstractStationController& station) {
    if (!_avatarController.isMyAvatar()) return false;
    const Vec3 destination = station.GetDestinationPoint();
    if (IsAvatarInRadius(destination, station.minDistance())) {
        _stationController = nullptr;
        Tap(station);
        return false;
    }
    _stationController = &station;
    _avatarController.SetPosition(destination);
    TellServer(destination);
    return true;
}

void AvatarComponentCollectionController::Update() {
    AbstractStationController* station = _stationController;
    if (!station || !IsAvatarInRadius(station->GetDestinationPoint(), station->minDistance())) {
        return;
    }
    _stationController = nullptr;
    const Vec3 here = _avatarController.object().position();
    _avatarController.SetPosition(here);
    TellServer(here);
    Tap(*station);
}

void AvatarComponentCollectionController::Tap(AbstractStationController& station) {
    if (!station.gesture().empty()) _avatarController.Handle(station.object(), station.gesture());
    station.OnTap();
}
