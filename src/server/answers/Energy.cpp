/*
 * Raises and lowers the energy of players and tells them how long it is until the next refill.
 * Once an hour, RefillAll tops up whoever is below the full amount, saves him and sends everyone
 * the new time. Between refills, WatchAdvert grants a smaller amount in answer to a command. Spend
 * and TellTime can also be called from other code.
 */
#include "server/Energy.h"

#include "server/Pace.h"
#include "server/WorldRules.h"
#include "server/WorldServer.h"

#include <algorithm>

using services::DataObject;

void Energy::TellTime(WorldServer& world, const WorldPlayer& player) {
    // At half past, half an hour is left; exactly on the hour it is a whole hour, not 0.
    const std::int64_t left = WorldRules::Hour - world.date() % WorldRules::Hour;
    world.Send(player, "SetTimeReset", DataObject{}.PutLong("timeReset", left));
}

void Energy::Spend(const WorldPlayer& player, WorldChanges& changes, int cost) {
    // Takes no more than the player has: a cost of 10 with 4 left takes 4, so energy doesn't fall
    // below zero.
    changes.Add(UserStatistic::ENERGY, -std::min(cost, player.energy));
}

// Refills everybody's energy. Players who are away find it when they come back.
static void RefillAll(WorldServer& world) {
    const int full = WorldRules::Configuration().energyFull;
    for (const auto& [id, player] : world.players()) {
        // Whoever has more than the full amount keeps it.
        if (player->energy < full) {
            WorldChanges changes(world, *player);
            changes.Add(UserStatistic::ENERGY, full - player->energy);
            world.Save(*player);
            world.Send(*player, "UserStatisticsInfo",
                       DataObject{}.PutArray("userStatistics", changes.statistics()));
        }
        Energy::TellTime(world, *player);
    }
}

namespace {

// Kept for each player. An unknown placement is refused before the pace is asked, so it doesn't
// use up the five seconds.
struct Adverts {
    Pace pace;
};

} // namespace

static void WatchAdvert(const WorldRequest& r) {
    static constexpr std::string_view Placements[] = {"ENERGY_PANEL", "MINIGAME_PANEL",
                                                      "REFILL_ON_CRAFTING"};
    const std::string& placement = r.in.GetText("advertisingPlacementId");
    // Refuses a second advert within five seconds: none is that short.
    if (std::ranges::find(Placements, placement) == std::end(Placements) ||
        !r.player.Of<Adverts>().pace.Allows(1, 5'000, r.world.now())) {
        return r.Refuse();
    }
    const ConfigWithClient& config = WorldRules::Configuration();
    WorldChanges changes(r.world, r.player);
    // If full is 100 and an advert gives 20, a player with 95 gets 5, and one with 110 gets 0
    // instead of losing 10.
    changes.Add(UserStatistic::ENERGY,
                std::clamp(config.energyFull - r.player.energy, 0, config.videoAdRefillEnergy));
    r.Answer(changes.Tell(DataObject{}.PutText("advertisingPlacementId", placement)));
}

static const bool registered = WorldCommands::Add({{"AdvertisingComplete", WatchAdvert}}) &&
                               WorldCommands::Add(WorldHooks{.hour = RefillAll});
