#pragma once

#include <string_view>

// What avatars can show, by the names of the animators' triggers. Players choose the first seven by
// their number.
struct AvatarAnimationsTrigger {
    // All empty or 0 for what there is not.
    static std::string_view GetAnimationTriggerFromId(int idAnimation);
    static std::string_view GetAnimationNameFromTrigger(std::string_view trigger); // its clip
    static int GetAnimationDuration(std::string_view trigger); // milliseconds, of the first seven
};
