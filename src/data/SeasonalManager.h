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
    // Also begins to raise OnCollectItem for the current player's rankings.
    void SetSeasonal(const std::vector<SeasonalEventId>& activeSeasonalEvents);
    void Destroy();

    bool IsThisSeasonalActive(SeasonalEventId seasonalEventId) const;

    // These return 0, an empty text or NONE if the event isn't running.
    int GetRankingAmount(SeasonalEventId seasonalEventId) const;
    std::string GetRankingNameFromSeasonalId(SeasonalEventId seasonalEventId) const;
    UI_ElementType GetUiElementType(SeasonalEventId seasonalEventId) const; // the help panel
    UI_ElementType GetRankingUiElementType(SeasonalEventId seasonalEventId) const;

    // Raised when a ranking changes: its name, the new amount, and what this change added.
    engine::Event<const std::string&, int, int> OnCollectItem;

private:
    struct EventInfo;

    const EventInfo* FindActive(SeasonalEventId seasonalEventId) const;
    void Forward(const std::string& rankingName, int currentAmount, int collected);

    std::vector<SeasonalEventId> _activeSeasonsEvents;
};
