#include "quests/minigames/treadmill/TreadmillSettings.h"

namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill {

namespace {

/// The one with the greatest factor among those that `isReached`, the first of equals, or null.
template <class IsReached>
const MultiplyThreshold* Best(const std::vector<MultiplyThreshold>& thresholds, IsReached isReached) {
    const MultiplyThreshold* best = nullptr;
    for (const MultiplyThreshold& each : thresholds) {
        if (isReached(each) && (!best || each.Multiply > best->Multiply)) best = &each;
    }
    return best;
}

}  // namespace

int TreadmillSettings::GetMultiply(float coinsPerMoment) const {
    const auto* const best =
        Best(multiplyThresholds, [&](const MultiplyThreshold& each) { return coinsPerMoment > each.Threshold; });
    return best ? best->Multiply : 1;
}

int TreadmillSettings::GetCeilIndexMultiplay(int multiplay) const {
    const auto* const best =
        Best(multiplyThresholds, [&](const MultiplyThreshold& each) { return each.Multiply <= multiplay; });
    return best ? static_cast<int>(best - multiplyThresholds.data()) + 1 : 0;
}

}  // namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill
