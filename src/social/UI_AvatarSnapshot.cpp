/*
 * Chooses a picture for a player: a portrait already kept by the room, a new one, or a
 * placeholder. For a new one, CreateSnapshot remembers the player and hands this object to the
 * snapshot object, which uses Load3DObject, Is3DObjectAvailable and Get3DObject to obtain a
 * dressed figure. ReceiveSnapshot ends the loading state and stores the result with the room.
 * Cancel undoes a request at any stage, and each new picture or request starts with it.
 */
#include "social/UI_AvatarSnapshot.h"

#include "avatars/AvatarSkeletonFactory.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "data/bags/FriendlistUserInformation.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSnapshotAvatarManager.h"

ENGINE_COMPONENT(UI_AvatarSnapshot);

using engine::Vec3;

static const Qelm_SnapshotPose Pose{.width = 320,
                                    .height = 320,
                                    .position = {0, -0.36f, 5},
                                    .rotation = {4, 160, 0},
                                    .scale = Vec3(1),
                                    .sizeFactor = 4};

// Where nobody sees the figure while it is dressed.
static constexpr Vec3 OutOfSight{0, -2000, 0};

static RoomSnapshotAvatarManager* Portraits() {
    // Null outside a room; portraits are then neither looked up nor kept.
    const CurrentRoom* room = CurrentRoom::Instance();
    return room ? room->roomSnapshotAvatarManager() : nullptr;
}

void UI_AvatarSnapshot::Fields(engine::FieldList& f) {
    f("_snapshotObject", _snapshotObject)("_loaderAnimation", _loaderAnimation);
    f("_man", _man)("_woman", _woman);
}

void UI_AvatarSnapshot::SetAvatar(const UserInformation& user) {
    const auto* portraits = Portraits();
    // The kept portrait comes first, as it spares building a figure. It is found by user id alone,
    // so a change of clothes shows only after RecreateSnapshot, which skips this lookup.
    if (auto known = portraits ? portraits->GetSnapshot(user.userId) : nullptr)
        return SetImage(std::move(known));
    if (user.skin) return CreateSnapshot(user);
    constexpr int Male = 1;
    SetImage(UserInformation::GetSexTypeFromRace(user.userRaceType) == Male ? _man : _woman);
}

void UI_AvatarSnapshot::SetAvatar(const FriendlistUserInformation& user) {
    // Copies just what the other overload reads: the id for the lookup, the race for the
    // placeholder and the skin for the figure.
    UserInformation shown;
    shown.userId = user.userId;
    shown.userRaceType = user.userRaceType;
    shown.userRaceIndex = user.userRaceIndex;
    shown.skin = user.skin;
    SetAvatar(shown);
}

void UI_AvatarSnapshot::RecreateSnapshot() {
    CreateSnapshot(GameData::userInformation());
}

void UI_AvatarSnapshot::SetImage(engine::SpriteRef picture) {
    // Otherwise a portrait still being taken could replace this picture later.
    Cancel();
    _snapshotObject->SetImage(std::move(picture));
}

void UI_AvatarSnapshot::Cancel() {
    _snapshotObject->ResetCurrentSnapshot();
    DropFigure();
    SetLoading(false);
}

void UI_AvatarSnapshot::CreateSnapshot(const UserInformation& user) {
    // Must precede SetLoading(true), because Cancel ends by switching the loading state off.
    Cancel();
    SetLoading(true);
    // Kept in members because the figure is dressed, and the portrait stored, after this method
    // has returned.
    _userId = user.userId;
    _skin = user.skin;
    _snapshotObject->SetSnapshot(this, Pose, {this, &UI_AvatarSnapshot::ReceiveSnapshot});
}

void UI_AvatarSnapshot::ReceiveSnapshot(bool succeeded, int, engine::SpriteRef picture) {
    SetLoading(false);
    if (auto* portraits = Portraits(); succeeded && portraits)
        portraits->SetSnapshot(_userId, std::move(picture));
}

void UI_AvatarSnapshot::SetLoading(bool loading) {
    _loaderAnimation->SetActive(loading);
    // Clears the former picture, so the loader doesn't turn over another player's portrait.
    if (loading) _snapshotObject->SetImage(nullptr);
}

// --- The figure ---

void UI_AvatarSnapshot::Load3DObject() {
    _figure = &AvatarSkeletonFactory::Instance().GetSkeleton();
    _figure->object().SetPosition(OutOfSight);
    _figure->object().SetLocalScale(Vec3(AvatarsManager::AvatarScale));
    _figure->ApplySkin(_skin);
    _framesToWait = 4;
}

bool UI_AvatarSnapshot::Is3DObjectAvailable() {
    // The count runs only once the figure is fully loaded, because && stops at the first false.
    // Starting from 4, the first four calls after that return false and the fifth returns true.
    return _figure && _figure->IsAvatarFullLoaded() && _framesToWait-- <= 0;
}

engine::SceneObject* UI_AvatarSnapshot::Get3DObject() {
    // Hands the figure over and forgets it, so a later DropFigure can't destroy what the caller
    // now holds.
    AvatarCustomizationController* figure = std::exchange(_figure, nullptr);
    return figure ? &figure->object() : nullptr;
}

void UI_AvatarSnapshot::DropFigure() {
    if (AvatarCustomizationController* figure = std::exchange(_figure, nullptr))
        figure->object().Destroy();
}
