#pragma once

#include "Scripts/Qelm_Framework/Qelm_SnapshotObject.h"
#include "data/players/UserInformation.h"

class AvatarCustomizationController;
class FriendlistUserInformation;

// The portrait of a player. A figure is dressed for it out of sight and photographed, once for each
// player in a room; who has no skin gets a placeholder. templates/Portrait.xml has all it needs.
class UI_AvatarSnapshot : public engine::Component, public IGet3DSnapshotModel {
public:
    void Fields(engine::FieldList& f) override;

    void SetAvatar(const UserInformation& user);
    void SetAvatar(const FriendlistUserInformation& user);
    void SetImage(engine::SpriteRef picture); // in place of what was asked for
    void RecreateSnapshot();                  // of the signed-in player, who has changed

    // Nothing comes any more of what was asked for; for cards that go back to their pool.
    void Cancel();

    bool Is3DObjectAvailable() override;
    void Load3DObject() override;
    engine::SceneObject* Get3DObject() override;

protected:
    void OnDestroyed() override { DropFigure(); }

private:
    void CreateSnapshot(const UserInformation& user);
    void ReceiveSnapshot(bool succeeded, int id, engine::SpriteRef picture);
    void SetLoading(bool loading);
    void DropFigure();

    engine::Ref<Qelm_SnapshotObject> _snapshotObject;
    engine::Ref<engine::SceneObject> _loaderAnimation;
    engine::SpriteRef _man, _woman; // placeholders

    std::string _userId; // of the portrait that is on its way
    std::optional<Skin> _skin;
    engine::Ref<AvatarCustomizationController> _figure;
    int _framesToWait = 0; // until its pose has reached the skin
};
