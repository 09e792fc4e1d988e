#pragma once

#include "core/Names.h"
#include "engine/data/Describe.h"

namespace Vontra::Zan::Global::Storage {

/// Something to be given to the player.
struct Reward {
    std::string FIELD(RewardName, "None",
                      "Currency, Item, Weapon, Clothes, Vehicle, AbilityName, Skin, Lootbox, "
                      "Buff, StatSkill, Areas");
    int FIELD(Count, 1);
    bool FIELD(VipReward);
    bool FIELD(WeaponDiscount);
};

}  // namespace Vontra::Zan::Global::Storage

namespace Vontra {
using namespace Zan::Global::Storage;
}
