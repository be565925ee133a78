/*
 * Ties the fields of the drop and ranking records to their keys in the data, with one Describe
 * specialization for each record.
 */
#include "data/outside/DropsAndRankings.h"

#include "data/RecordKeys.h"

template<>
struct Describe<DropSystemDropInstanceData> {
    static constexpr RecordInfo Info{
        .name = "DropSystemDropInstanceData", .invalid = "", .idKey = ""};
    // The defaulted operator== compares these same six fields, so two drops with equal event, kind
    // and time still differ if, say, their energy does.
    static void Keys(auto& key, auto& r) {
        key("idEventItem", r.idEventItem);
        key("idItem", r.idItem);
        key("namePrefab", r.namePrefab);
        key("position", r.position);
        key("energy", r.energy);
        // The key has a capital S, unlike the field.
        key("timeStamp", r.timestamp);
    }
};
DEFINE_RECORD(DropSystemDropInstanceData);

template<>
struct Describe<DropSystemRankingData> {
    static constexpr RecordInfo Info{
        .name = "DropSystemRankingData", .invalid = "Invalid idItem", .idKey = ""};
    // The field `index` has no key, because it is a position on screen and not part of the data.
    // Whoever builds the list has to set it.
    static void Keys(auto& key, auto& r) {
        key("userId", r.userId);
        key("userName", r.userName);
        key("amount", r.amount);
    }
};
DEFINE_RECORD(DropSystemRankingData);

template<>
struct Describe<DropSystemUserStatsData> {
    static constexpr RecordInfo Info{
        .name = "DropSystemUserStatsData", .invalid = "Invalid idItem", .idKey = ""};
    static void Keys(auto& key, auto& r) {
        key("dropEventName", r.dropEventName);
        key("amount", r.amount);
    }
};
DEFINE_RECORD(DropSystemUserStatsData);

template<>
struct Describe<UserGameRoomStatistics> {
    static constexpr RecordInfo Info{
        .name = "UserGameRoomStatistics", .invalid = "Invalid idItem", .idKey = ""};
    static void Keys(auto& key, auto& r) {
        key("userId", r.userId);
        key("userName", r.userName);
        key("gameRoomId", r.gameRoomId);
        key("totalMatches", r.totalMatches);
        key("gamesWon", r.gamesWon);
        key("rating", r.rating);
    }
};
DEFINE_RECORD(UserGameRoomStatistics);
