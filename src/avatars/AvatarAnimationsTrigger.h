#pragma once

#include <string_view>

// The avatars' animations, identified by the names of their animator triggers. The first seven also
// have an id, by which players choose them.
struct AvatarAnimationsTrigger {
    // All return empty or 0 for an unknown animation.
    static std::string_view GetAnimationTriggerFromId(int idAnimation);
    static std::string_view GetAnimationNameFromTrigger(std::string_view trigger); // the clip name
    static int GetAnimationDuration(std::string_view trigger); // ms; only the first seven have one
};
