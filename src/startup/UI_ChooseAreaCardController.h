#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "data/rooms/RoomInformation.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Styles.h"

namespace engine {
class Label;
class Picture;
class RectTransform;
class Shape;
} // namespace engine

// A room in the room chooser: what kind it is, its name, who is in it, and how much it is loved.
class UI_ChooseAreaCardController : public Qelm_UI_AbstractCardController<RoomInformation> {
public:
    void Fields(engine::FieldList& f) override;
    void SetUpCard(const RoomInformation& room, CardCallback callback) override;

    // Stretches the card to fill `height`. If there is space, a player's room shows its house below
    // the row of text; otherwise only that row grows, up to a limit.
    void Fill(float height);

private:
    const engine::SpriteRef& IconOf(const RoomInformation& room) const;

    engine::Ref<engine::Label> _roomName, _roomUsersInRoom, _txtHeartAmount;
    engine::Ref<engine::SceneObject> _imgPeople, _house;
    engine::Ref<engine::RectTransform> _line;
    engine::Ref<engine::Shape> _imgCard;
    engine::Ref<engine::Picture> _imgIcon;
    engine::SpriteRef _sprHeart, _sprForest, _sprPark, _sprPublic;
};

struct UI_ChooseAreaCardPool : Qelm_GenericObjectPool<UI_ChooseAreaCardController> {
    UI_ChooseAreaCardPool() : Qelm_GenericObjectPool(10) {}
};
