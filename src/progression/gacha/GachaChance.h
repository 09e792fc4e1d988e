#pragma once

#include "engine/math/Random.h"
#include "market/mechanics/IMechanicsManager.h"
#include "progression/gacha/GachaInfo.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Global::Gacha {

/// Chance that remembers what came before. It saves at once, so that nobody tries again by a restart.
class GachaChance {
public:
    GachaChance(Random& random, IPreferenceManager& preferences, const IMechanicsManager& mechanics)
        : random(random), preferences(preferences), mechanics(mechanics) {}

    /// The key is that of the progress on the curve.
    bool Roll(const CurveRandom& curve, const std::string& key);
    const GachaRewards& PickFrom(const RandomRepeatableReward& reward) { return PickFrom(reward.rewardContainers); }
    template <class T>
    const T& PickFrom(const std::vector<T>& things) {
        return things.at(random.Range(0, static_cast<int>(things.size())));
    }

    bool WasGiven(const BoxItem& item) const { return preferences.LoadValue<bool>(item.itemId).value_or(false); }
    void SetGiven(const BoxItem& item) { preferences.SaveValue(item.itemId, true); }
    bool IsLocked(const GachaBoxSlice& slice) const {
        return !slice.mechanicsName.empty() && mechanics.GetMechanicLevel(slice.mechanicsName) < slice.requiredLevel;
    }

private:
    Random& random;
    IPreferenceManager& preferences;
    const IMechanicsManager& mechanics;
};

}  // namespace Vontra::Zan::Global::Gacha
