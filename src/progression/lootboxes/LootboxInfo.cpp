#include "progression/lootboxes/LootboxInfo.h"
