#include "world/loot/LootInfo.h"

namespace Vontra::Zan::Mission::Loot {

DEFINE_ASSET(LootInfo)

std::vector<Drop> LootInfo::GetDropLoot(Random& random) const {
    const auto pick = [&](RangedInt range) { return random.Range(range.MinValue, range.MaxValue + 1); };
    const float roll = random.Share();
    std::vector<Drop> drops;
    for (const LootContainer& each : loots) {
        if (!each.ChanceArea.InRange(roll)) continue;
        for (int count = pick(each.Count); count > 0; --count) drops.push_back({each.LootType, pick(each.Amount)});
    }
    return drops;
}

}  // namespace Vontra::Zan::Mission::Loot
