#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Hud {

/// What a short message is about: its colour.
ENUM(MessageType, Undefined = 0, Money = 1, HealthPack = 2, Item = 3, Ammo = 4, QuestItem = 5, SitInCar = 6,
     RadioName = 7, Enegry = 8, Experience = 9, Gems = 10, Collect = 11, NegativeMoney = 12, Weapon = 13,
     GhettoReputation = 14, HomeReputation = 15, EliteReputation = 16, BeachReputation = 17, DesertReputation = 18)

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using Zan::Mission::Hud::MessageType;
}
