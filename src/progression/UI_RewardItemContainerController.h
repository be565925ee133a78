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

    // `icons` lend their cards scale and amount, in their order; there may be fewer of them.
    void Show(RewardType rewardType, const std::vector<std::string>& names, const Items& icons);
    void HideAllItems();

    // Lets each icon start from its card, which then hides. False, and nothing is changed, when
    // there are fewer cards than icons.
    bool FillGameObjects(Items& icons) const;
    float GetScaleForAnimatedImage() const; // of an icon, to be as large as its card

private:
    float GetSizeForRewardImage() const; // of the square that holds the cards
    std::vector<UI_RewardItemController*> ShownCards() const;

    engine::Ref<UI_RewardItemController> _itemController;
    std::vector<engine::Ref<UI_RewardItemController>> _itemControllerCombo; // five
    engine::Ref<engine::SceneObject> _row;                                  // that they stand in
    RewardType _rewardType = RewardType::GOLD;
    std::size_t _amountItems = 0;
};
