#pragma once

#include "avatars/AbstractAvatarController.h"

#include <vector>

class AvatarCustomizationController;
struct AvatarAnimation;
struct ReachedLevel;
struct WalkTarget;

// All avatars in the room. Handles what the server says about them, except for their steps inside,
// which each avatar receives itself.
//
//     auto& skeleton = AvatarSkeletonFactory::Instance().GetSkeleton();
//     skeleton.ApplySkin(data.userInformation.skin);
//     skeleton.object().SetLocalScale(engine::Vec3(AvatarsManager::AvatarScale));
//     avatarsManager.AddAvatar(data, skeleton, isInside, roomData.idRoom, isMyAvatar);
class AvatarsManager final : public engine::Trackable, public IReceiveTrama {
public:
    static constexpr float AvatarScale = 1.9f; // in rooms

    // Avatars that come with a position outside of the grid are put on `startTile`.
    AvatarsManager(engine::SceneObject& avatarsContainer, Matrix& matrix, const Tile& startTile);
    ~AvatarsManager() { Destroy(); }
    AvatarsManager(const AvatarsManager&) = delete;
    AvatarsManager& operator=(const AvatarsManager&) = delete;
    void Destroy(); // removes all avatars

    AbstractAvatarController& AddAvatar(AvatarData avatarData,
                                        AvatarCustomizationController& skeleton, bool isInside,
                                        int idRoom, bool isMyAvatar);
    bool RemoveAvatar(std::string_view idUser);

    // Null if that player is not here.
    AbstractAvatarController* GetAvatar(std::string_view idUser) const;
    UserInformation* GetAvatarUserInformation(std::string_view idUser) const;
    AbstractAvatarController* myAvatarController() const { return _myAvatarController; }

    // Whether the avatar stands in front of a seat, so that it can sit down there.
    bool CanSeat(std::string_view idUser) const;
    void SetSeat(std::string_view idUser, std::string_view idInstance, int orientation);

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    // Raised when an avatar outdoors sets out, with its user id, start and destination.
    engine::Event<const std::string&, const engine::Vec3&, const engine::Vec3&>
        OnAvatarStartWalkingFree;

private:
    void RelayStartWalking(const std::string& idUser, const engine::Vec3& start,
                           const engine::Vec3& end) {
        OnAvatarStartWalkingFree.Invoke(idUser, start, end);
    }
    void PlayAnimation(const AvatarAnimation& animation);
    void ChangeStatistics(const std::vector<UserStatisticInformation>& changes);
    void WalkOutside(const WalkTarget& target);
    void LevelUp(const ReachedLevel& reached);

    // Logs when there is no such avatar.
    AbstractAvatarController* Find(std::string_view idUser, const char* caller,
                                   const std::string& what) const;

    engine::Ref<engine::SceneObject> _avatarsContainer;
    Matrix& _matrix;
    Tile _startTile;
    std::vector<engine::Ref<AbstractAvatarController>> _listAvatars;
    engine::Ref<AbstractAvatarController> _myAvatarController;
};
