#pragma once

#include "Scripts/Qelm_Framework/UI_AnimationRewardItemCard.h"

namespace engine {
class Mask;
class Label;
class Picture;
} // namespace engine

// The icon of any kind of reward: colours, stickers and textures lie on a card. A colour's name is
// RRGGBB; every other name is the key of a picture.
class UI_RewardItemController : public UI_AnimationRewardItemCard {
public:
    void Fields(engine::FieldList& f) override;

    void SetUpCard(const std::string& name, int rewardType, engine::Vec2 scale) override;

    // Shows the number in a badge, which grows with it. A single item has no badge.
    void SetAmount(int amount);

private:
    engine::Ref<engine::SceneObject> _imgBg, _imgCard;
    engine::Ref<engine::Picture> _imgItem;
    engine::Ref<engine::SceneObject> _imgColor;
    engine::Ref<engine::Mask> _imgMask;
    engine::Ref<engine::Label> _txtBadge;
};
