#pragma once

#include "data/bags/AbstractBagItem.h"

// What a new player owns when no server says so: a handful of furniture, the first paints, a stock
// of every component, and all clothes. Made of the rows in GameData's catalogs, anew on each call;
// what a catalog lacks is left out.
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
    static BagItems GetBagZarvelTrack(int playerLevel); // unlocked up to that level
};
