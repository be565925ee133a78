#include "avatars/AvatarComponentCollectionController.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AbstractAvatarController.h"
#include "data/GameData.h"
#include "engine/navigation/NavAgent.h"
#include "protocol/avatar/Walking.h"

#include <algorithm>
#include <cmath>

using engine::Vec3;

// Walks to the point, on the other players' screens too.
static void Walk(AbstractAvatarController& avatar, const Vec3& point) {
    avatar.SetPosition(point);
    Qelm_Multiuser::Instance().Send(
        OutputWalkOutside({GameData::userInformation().userId, point.x, point.y, point.z}));
}

static bool IsWalking(const engine::SceneObject& avatar) {
    const auto* feet = avatar.GetComponent<engine::NavAgent>();
    return feet && feet->hasPath();
}

static Vec3 Level(const Vec3& way) {
    return {way.x, 0, way.z};
}

// Where an avatar coming from `from` stops: at a distance of `reach` from the station.
static Vec3 EdgeTowards(const Vec3& from, const Vec3& station, float reach) {
    return station + glm::normalize(Level(from - station)) * reach;
}

// Distances between two avatars: comfortable, and just touching.
static constexpr float Elbows = 0.9f, Bodies = 0.6f;

// Whether no other avatar stands at `place` or is about to. Walking avatars with a higher id are
// ignored, because they will make room themselves. An avatar that walks to the same station is
// expected to stop `reach` before it.
static bool IsFree(const AbstractAvatarController& avatar, const Vec3& place, const Vec3& station,
                   float reach, float apart = Elbows) {
    return std::ranges::none_of(avatar.object().parent()->children(), [&](const auto& other) {
        const auto* who = other->template GetComponent<AbstractAvatarController>();
        if (!who || who == &avatar) return false;
        Vec3 end = other->position();
        if (IsWalking(*other)) {
            if (who->userId() > avatar.userId()) return false;
            const Vec3 goal = other->template GetComponent<engine::NavAgent>()->destination();
            const bool comesHere = glm::length(Level(goal - station)) < 0.1f;
            end = comesHere ? EdgeTowards(end, station, reach) : goal;
        }
        return glm::length(Level(end - place)) < apart;
    });
}

// Where to walk: to the station, or to a free side of it if another avatar is in the way, as when
// friends come to a tree together.
static Vec3 WithoutCrowding(const AbstractAvatarController& avatar, const Vec3& station,
                            float radius) {
    const Vec3 here = avatar.object().position();
    const float height = here.y - station.y;
    const float reach = std::sqrt(std::max(0.1f, radius * radius - height * height));
    const Vec3 edge = EdgeTowards(here, station, reach);
    if (IsFree(avatar, edge, station, reach)) return station;
    for (const float degrees : {60.0f, -60.0f, 120.0f, -120.0f}) {
        const Vec3 side = engine::RotationFromEuler({0, degrees, 0}) * (0.8f * (edge - station));
        if (IsFree(avatar, station + side, station, reach)) return station + side;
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
    if (!GoAside(station)) Walk(_avatarController, destination);
    return true;
}

bool AvatarComponentCollectionController::GoAside(const AbstractStationController& station) {
    const Vec3 destination = station.GetDestinationPoint();
    const Vec3 goal = WithoutCrowding(_avatarController, destination, station.minDistance());
    _isGoingAside = goal != destination;
    if (_isGoingAside) Walk(_avatarController, goal);
    return _isGoingAside;
}

void AvatarComponentCollectionController::WalkTo(const Vec3& point) {
    _looksAround = true;
    Walk(_avatarController, point);
}

void AvatarComponentCollectionController::Update() {
    if (_looksAround && !IsWalking(_avatarController.object())) MakeRoom();
    AbstractStationController* station = _stationController;
    if (!station || !IsAvatarInRadius(station->GetDestinationPoint(), station->minDistance())) {
        return;
    }
    if (_isGoingAside && IsWalking(_avatarController.object())) return;
    if (!_isGoingAside && GoAside(*station)) return;
    _stationController = nullptr;
    _looksAround = false;
    Walk(_avatarController, _avatarController.object().position());
    Tap(*station);
}

void AvatarComponentCollectionController::MakeRoom() {
    _looksAround = false;
    const engine::SceneObject& avatar = _avatarController.object();
    const Vec3 here = avatar.position();
    if (IsFree(_avatarController, here, here, 0, Bodies)) return; // close is fine, overlap isn't
    for (const float degrees : {90.0f, -90.0f, 135.0f, -135.0f, 180.0f}) {
        const Vec3 aside = engine::RotationFromEuler({0, degrees, 0}) * Vec3(0, 0, 1.1f * Elbows);
        const Vec3 place = here + avatar.rotation() * aside;
        if (IsFree(_avatarController, place, place, 0)) return Walk(_avatarController, place);
    }
}

void AvatarComponentCollectionController::Tap(AbstractStationController& station) {
    if (!station.gesture().empty()) _avatarController.Handle(station.object(), station.gesture());
    station.OnTap();
}
