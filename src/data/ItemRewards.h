#pragma once

#include "data/ItemType.h"
#include "data/RewardType.h"

// Which kind of items a reward gives, and the other way round. Objects stand for all others.
ItemType ItemTypeOf(RewardType reward);
RewardType RewardTypeOf(ItemType itemType);
