#pragma once

#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"
#include "data/PrizeBundleData.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class TaskBagItem;

// What has been done for a prize: shown over it, in place of the title.
struct UI_RewardPanelTaskData {
    std::string nameTask;
    std::string nameIconTask; // the key of its picture
};

// One page of the prize screen.
struct UI_RewardPanelAuraParameters {
    using Callback = engine::Callback<void(const UI_RewardPanelAuraParameters&)>;

    RewardType typeReward = RewardType::GOLD; // decides on the layout, and on where it flies to
    std::string title;
    std::string amount;                                 // the line below; may be empty
    std::vector<std::string> nameImage;                 // keys of pictures; of colours RRGGBB
    UI_AnimationRewardManager::Items animationItemData; // what flies to the bag in the end
    std::vector<UserStatisticInformation> listUserStatisticInformation; // which counters then show
    Callback callback;                                                  // the page has closed

    bool showClaimButton = false;
    bool tapToContinue = false;         // says so
    std::optional<float> autoClaimTime; // seconds after which it closes by itself
    std::optional<int> newLevel;        // that brought it: its star stands over the title
    std::optional<int> indexGift;       // it comes in this gift box, if there is one
    std::optional<UI_RewardPanelTaskData> taskData;
    std::shared_ptr<TaskBagItem> taskBagItem; // its card is shown until the gift is open

    // The page that shows a prize; nothing when there is nothing to be seen of it.
    static std::optional<UI_RewardPanelAuraParameters> Of(const PrizeBundleData& prize,
                                                          std::string title);
};
