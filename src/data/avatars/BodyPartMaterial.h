#pragma once

#include "data/Record.h"

// One colour slot of a body part.
struct BodyPartMaterial {
    int idColor = 0;   // negative: the slot takes no colour
    int idSticker = 0; // 0: none
    int idStickerColor = 0;
    bool allowSticker = false;

    bool operator==(const BodyPartMaterial&) const = default;
};
RECORD(BodyPartMaterial);
