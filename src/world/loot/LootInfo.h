#pragma once

#include <string>
#include <vector>

#include "core/Names.h"
#include "core/chance/Ranged.h"
#include "engine/data/Assets.h"

namespace Vontra::Zan::Mission::Loot {

/// A pickup to be placed.
struct Drop {
    std::string LootType;  ///< of it
    int Amount = 0;        ///< in it
};

struct LootContainer {
    std::string FIELD(LootType, "", "PickupName");
    RangedInt FIELD(Amount, {1, 1});
    RangedInt FIELD(Count, {1, 1});  ///< of such pickups; both ends can come
    RangedFloat FIELD(ChanceArea, {0, 1}, nullptr, {0, 1});
};

/// What someone or something leaves behind. One roll between 0 and 1 decides on all of it: whatever has it within its
/// ChanceArea drops. `[{LootType: "Pickup/Currency/Money", Amount: [20, 50], ChanceArea: [0, 0.4]}]`
struct LootInfo {
    DECLARE_ASSET("loot")

    std::vector<LootContainer> FIELD(loots);

    std::vector<Drop> GetDropLoot(Random& random) const;
};

}  // namespace Vontra::Zan::Mission::Loot

namespace Vontra {
using namespace Zan::Mission::Loot;
}
