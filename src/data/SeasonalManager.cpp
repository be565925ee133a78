/*
 * Keeps the list of running seasonal events and answers questions about them from a fixed table of
 * panels and from the drop system catalog. The lookups for panels and rankings go through
 * FindActive, which wants an event in both the table and the list. Changes in the current user's
 * rankings are passed on through OnCollectItem from SetSeasonal until Destroy.
 */
#include "data/SeasonalManager.h"

#include "data/GameData.h"
#include "data/catalogs/DropSystemEventCatalogItem.h"
#include "data/players/UserInformation.h"

#include <algorithm>

struct SeasonalManager::EventInfo {
    SeasonalEventId id;
    UI_ElementType help;
    UI_ElementType ranking;
};

// Adds to the list without emptying it first. An id that is already there, or that the argument
// repeats, is stored once.
void SeasonalManager::SetSeasonal(const std::vector<SeasonalEventId>& activeSeasonalEvents) {
    for (SeasonalEventId id : activeSeasonalEvents) {
        if (!IsThisSeasonalActive(id)) _activeSeasonsEvents.push_back(id);
    }
    GameData::userInformation().userRankings.OnCollectItem += {this, &SeasonalManager::Forward};
}

// Undoes only the subscription; the list of events stays as it is.
void SeasonalManager::Destroy() {
    GameData::userInformation().userRankings.OnCollectItem -= {this, &SeasonalManager::Forward};
}

void SeasonalManager::Forward(const std::string& rankingName, int currentAmount, int collected) {
    OnCollectItem.Invoke(rankingName, currentAmount, collected);
}

bool SeasonalManager::IsThisSeasonalActive(SeasonalEventId seasonalEventId) const {
    return std::ranges::count(_activeSeasonsEvents, seasonalEventId) > 0;
}

const SeasonalManager::EventInfo*
SeasonalManager::FindActive(SeasonalEventId seasonalEventId) const {
    using enum SeasonalEventId;
    using Ui = UI_ElementType;
    static constexpr EventInfo Events[] = {
        {HALLOWEEN, Ui::HALLOWEEN_TRACK, Ui::HALLOWEEN_RANKING},
        {HALLOWEEN_CANDY, Ui::HALLOWEEN_TRACK_CANDY, Ui::NONE},
        {CHRISTMAS, Ui::CHRISTMAS_TRACK, Ui::CHRISTMAS_RANKING},
        {CHRISTMAS_SANTA, Ui::CHRISTMAS_TRACK_SANTA, Ui::NONE},
        {SAN_VALENTIN, Ui::SAN_VALENTIN_TRACK, Ui::SAN_VALENTIN_RANKING},
        {SAN_VALENTIN_NPC, Ui::SAN_VALENTIN_TRACK_NPC, Ui::NONE},
        {EASTER, Ui::EASTER_TRACK, Ui::EASTER_RANKING},
        {EASTER_NPC, Ui::EASTER_TRACK_NPC, Ui::NONE},
    };
    // The result points into the static table, so it stays valid after the call. HALLOWEEN_CANDY,
    // when active, gives a row whose ranking is NONE: it has a track panel but no ranking panel.
    const auto* found = std::ranges::find(Events, seasonalEventId, &EventInfo::id);
    return found != std::end(Events) && IsThisSeasonalActive(seasonalEventId) ? found : nullptr;
}

int SeasonalManager::GetRankingAmount(SeasonalEventId seasonalEventId) const {
    if (!FindActive(seasonalEventId)) return 0;
    return GameData::userInformation().userRankings.GetAmountByRanking(
        GetRankingNameFromSeasonalId(seasonalEventId));
}

std::string SeasonalManager::GetRankingNameFromSeasonalId(SeasonalEventId seasonalEventId) const {
    if (!FindActive(seasonalEventId)) return {};
    // The event's enum value doubles as the id of its catalog row, and the row's namePrefab serves
    // as the ranking's name.
    const auto* row = GameData::dropSystemCatalog().GetItem(static_cast<int>(seasonalEventId));
    return row ? row->namePrefab : std::string();
}

UI_ElementType SeasonalManager::GetUiElementType(SeasonalEventId seasonalEventId) const {
    const EventInfo* event = FindActive(seasonalEventId);
    return event ? event->help : UI_ElementType::NONE;
}

UI_ElementType SeasonalManager::GetRankingUiElementType(SeasonalEventId seasonalEventId) const {
    const EventInfo* event = FindActive(seasonalEventId);
    return event ? event->ranking : UI_ElementType::NONE;
}
