/*
 * Looks up animations in one fixed table, by trigger name or by id, where an id is simply the
 * row's index.
 */
#include "avatars/AvatarAnimationsTrigger.h"

#include <algorithm>
#include <iterator>

namespace {

struct Animation {
    std::string_view trigger;
    std::string_view clip;
    int duration = 0;
};
constexpr Animation Animations[] = {
    {"Clap", "TK_clap", 1900},
    {"Wave", "TK_wave", 1400},
    {"Laugh", "TK_laugh", 1200},
    {"PlayGuitar", "Guitar_play", 6230},
    {"DanceMacarena", "Macarena_dance", 7000},
    {"DanceFlair", "Flair", 3500},
    {"DanceSilly", "Mayo_dance", 3833},
    {"Jump", "TK_jump"},
    {"Walk", "TK_walk1"},
    {"Idle", "TK_idle2"},
    {"Idea", "Idea"},
    {"Talk", "TK_talk1"},
};
// Ids are row numbers, so new rows belong behind the first seven: id 2 gives "Laugh", but 7 gives
// an empty name although "Jump" stands there.
constexpr int WithId = 7;

// A trigger that isn't in the table gives an empty Animation, hence no clip name and a duration of
// 0.
Animation Find(std::string_view trigger) {
    const auto found = std::ranges::find(Animations, trigger, &Animation::trigger);
    return found == std::end(Animations) ? Animation{} : *found;
}

} // namespace

std::string_view AvatarAnimationsTrigger::GetAnimationTriggerFromId(int idAnimation) {
    return idAnimation >= 0 && idAnimation < WithId ? Animations[idAnimation].trigger : "";
}

std::string_view AvatarAnimationsTrigger::GetAnimationNameFromTrigger(std::string_view trigger) {
    return Find(trigger).clip;
}

int AvatarAnimationsTrigger::GetAnimationDuration(std::string_view trigger) {
    return Find(trigger).duration;
}
