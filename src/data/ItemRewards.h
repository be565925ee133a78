#pragma once

#include "data/ItemType.h"
#include "data/RewardType.h"

// Converts between the two enums. A value without a counterpart becomes OBJECT or OBJECTS.
ItemType ItemTypeOf(RewardType reward);
RewardType RewardTypeOf(ItemType itemType);
