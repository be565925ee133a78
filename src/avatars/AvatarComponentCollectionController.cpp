#include "avatars/AvatarComponentCollectionController.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AbstractAvatarController.h"
#include "data/GameData.h"
#include "protocol/avatar/Walking.h"

#include <algorithm>

using engine::Vec3;

// Everyone else sees it walk to the same point.
static void TellServer(const Vec3& point) {
    Qelm_Multiuser::Instance().Send(
        OutputWalkOutside({GameData::userInformation().userId, point.x, point.y, point.z}));
}

// Who would end in another player, as friends do who come to a tree by the same way, comes to a
// side of it that is free.
static Vec3 WithoutCrowding(const AbstractAvatarController& avatar, const Vec3& station,
                            float radius) {
    constexpr float Elbows = 0.9f;
    const auto at = [&](float degrees, float distance) {
        const Vec3 way = avatar.object().position() - station;
        const Vec3 outwards = glm::normalize(Vec3(way.x, 0, way.z)) * distance;
        return station + engine::RotationFromEuler({0, degrees, 0}) * outwards;
    };
    const auto isFree = [&](const Vec3& place) {
        const auto& everybody = avatar.object().parent()->children();
        return std::ranges::none_of(everybody, [&](const auto& other) {
            const Vec3 apart = other->position() - place;
            return &*other != &avatar.object() && glm::length(Vec3(apart.x, 0, apart.z)) < Elbows;
        });
    };
    if (isFree(at(0, radius))) return station;
    for (const float degrees : {60.0f, -60.0f, 120.0f, -120.0f}) {
        if (isFree(at(degrees, radius))) return at(degrees, 0.8f * radius);
    }
    return station;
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
    const Vec3 goal = WithoutCrowding(_avatarController, destination, station.minDistance());
    _avatarController.SetPosition(goal);
    TellServer(goal);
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
