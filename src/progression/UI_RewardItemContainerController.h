#pragma once

#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"
#include "data/RewardType.h"

#include <string>
#include <vector>

class UI_RewardItemController;

// The pictures of one prize: a single large card, or up to five smaller ones. Each flying icon
// later starts from its card, in its size.
class UI_RewardItemContainerController : public engine::Component {
public:
    using Items = UI_AnimationRewardManager::Items;

    void Fields(engine::FieldList& f) override;

    // `icons` give the cards their scale and amount, in the same order; there may be fewer icons.
    void Show(RewardType rewardType, const std::vector<std::string>& names, const Items& icons);
    void HideAllItems();

    // Lets each icon start from its card, which then hides. Returns false, and changes nothing, if
    // there are fewer cards than icons.
    bool FillGameObjects(Items& icons) const;
    float GetScaleForAnimatedImage() const; // makes an icon as large as its card

private:
    float GetSizeForRewardImage() const; // the side of the square that holds the cards
    std::vector<UI_RewardItemController*> ShownCards() const;

    engine::Ref<UI_RewardItemController> _itemController;
    std::vector<engine::Ref<UI_RewardItemController>> _itemControllerCombo; // five
    engine::Ref<engine::SceneObject> _row;                                  // holds the five
    RewardType _rewardType = RewardType::GOLD;
    std::size_t _amountItems = 0;
};
