#pragma once

#include "Scripts/Qelm_Framework/Qelm_SnapshotObject.h"
#include "data/players/UserInformation.h"

class AvatarCustomizationController;
class FriendlistUserInformation;

// The portrait of a player: a figure is dressed out of sight and photographed, once for each player
// in a room. A player without a skin gets a placeholder. To show a portrait, include
// templates/Portrait.xml.
class UI_AvatarSnapshot : public engine::Component, public IGet3DSnapshotModel {
public:
    void Fields(engine::FieldList& f) override;

    void SetAvatar(const UserInformation& user);
    void SetAvatar(const FriendlistUserInformation& user);
    void SetImage(engine::SpriteRef picture); // shows `picture` in place of a portrait
    void RecreateSnapshot();                  // takes a new portrait of the signed-in player

    // Drops a portrait that isn't finished yet. Call it when a card goes back to its pool.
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

    std::string _userId; // whose portrait is being taken
    std::optional<Skin> _skin;
    engine::Ref<AvatarCustomizationController> _figure;
    int _framesToWait = 0; // until the figure's meshes show its pose
};
