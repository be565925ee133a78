#pragma once

#include "Scripts/Qelm_Framework/UI_ElementType.h"
#include "data/ItemType.h"
#include "engine/core/Callback.h"

#include <string>
#include <vector>

// The seasonal events that run now, as the server's configuration lists them, and how the player
// does in their rankings.
class SeasonalManager : public engine::Trackable {
public:
    // Also begins to pass on the ranking changes of the current player record.
    void SetSeasonal(const std::vector<SeasonalEventId>& activeSeasonalEvents);
    void Destroy();

    bool IsThisSeasonalActive(SeasonalEventId seasonalEventId) const;

    // For an event that does not run: 0, empty or NONE.
    int GetRankingAmount(SeasonalEventId seasonalEventId) const;
    std::string GetRankingNameFromSeasonalId(SeasonalEventId seasonalEventId) const;
    UI_ElementType GetUiElementType(SeasonalEventId seasonalEventId) const; // its help
    UI_ElementType GetRankingUiElementType(SeasonalEventId seasonalEventId) const;

    // Any ranking: its name, the new amount, and what this change added.
    engine::Event<const std::string&, int, int> OnCollectItem;

private:
    struct EventInfo;

    const EventInfo* FindActive(SeasonalEventId seasonalEventId) const;
    void Forward(const std::string& rankingName, int currentAmount, int collected);

    std::vector<SeasonalEventId> _activeSeasonsEvents;
};
