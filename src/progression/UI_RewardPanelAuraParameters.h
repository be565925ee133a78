#pragma once

#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"
#include "data/PrizeBundleData.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class TaskBagItem;

// The task that earned a prize: shown over the prize, in place of the title.
struct UI_RewardPanelTaskData {
    std::string nameTask;
    std::string nameIconTask; // the key of its picture
};

// One page of the prize screen.
struct UI_RewardPanelAuraParameters {
    using Callback = engine::Callback<void(const UI_RewardPanelAuraParameters&)>;

    RewardType typeReward = RewardType::GOLD; // decides the layout, and where the prize flies to
    std::string title;
    std::string amount;                                 // the text below the prize; may be empty
    std::vector<std::string> nameImage;                 // keys of pictures; for colours, RRGGBB
    UI_AnimationRewardManager::Items animationItemData; // icons that fly to the bag in the end
    std::vector<UserStatisticInformation> listUserStatisticInformation; // numbers for the counters
    Callback callback;                                                  // called after closing

    bool showClaimButton = false;
    bool tapToContinue = false;         // shows the hint to tap
    std::optional<float> autoClaimTime; // seconds after which it closes by itself
    std::optional<int> newLevel;        // for a new level: its star is shown over the title
    std::optional<int> indexGift;       // the prize's gift box; ignored if there is no such box
    std::optional<UI_RewardPanelTaskData> taskData;
    std::shared_ptr<TaskBagItem> taskBagItem; // its card is shown until the gift is open

    // The page that shows a prize; nullopt when the prize has no picture.
    static std::optional<UI_RewardPanelAuraParameters> Of(const PrizeBundleData& prize,
                                                          std::string title);
};
