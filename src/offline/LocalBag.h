#pragma once

#include "data/bags/AbstractBagItem.h"

// The first bags of a player when no server fills them: a handful of furniture, the first paints, a
// stock of every component, and all clothes. Each call makes new entries from the rows in
// GameData's catalogs; rows that a catalog lacks are left out.
struct LocalBag {
    static BagItems GetBagObjects();
    static BagItems GetBagStickers();
    static BagItems GetBagTextures();
    static BagItems GetBagColors();
    static BagItems GetBagComponents();
    static BagItems GetBagTasks();
    static BagItems GetBagTutorialMissions();
    static BagItems GetBagBankBundle();
    static BagItems GetBagBodyParts();
    static BagItems GetBagEmoji();
    static BagItems GetBagAnimations();
    static BagItems GetBagZarvelTrack(int playerLevel); // steps up to that level are unlocked
};
