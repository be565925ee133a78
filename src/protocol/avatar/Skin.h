#pragma once

#include "data/avatars/BodySkinData.h"
#include "protocol/Message.h"

#include <optional>

// The player's look. None: there is no avatar yet.
struct WornSkin {
    std::optional<Skin> skin;
};
using OutputGetSkin = Request<"UserGetSkin">;
using IncomingGetSkin = Reply<"UserGetSkin", WornSkin>;

// Puts on another look, and buys what the player lacks for it. When the reply comes, wallet and
// bags are up to date.
struct ChangedSkin : WornSkin {
    void Apply() const;
};
using OutputUserChangeSkin = Request<"UserChangeSkin", WornSkin>;
using IncomingUserChangeSkin = Reply<"UserChangeSkin", ChangedSkin>;
