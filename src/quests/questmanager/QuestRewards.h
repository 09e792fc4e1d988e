#pragma once

#include <vector>

#include "services/preferences/SavedAs.h"
#include "services/storage/Reward.h"
#include "world/area/AreaReputationContainer.h"

namespace Vontra::Zan::Mission::QuestManager {

/// What a quest pays.
struct RewardContainer {
    int FIELD(RewardExp, 0, nullptr, {0, 1e6});
    AreaReputationContainer FIELD(AreaReputationReward);
    std::string FIELD(LightGreenAreaUnlock, "None", "Areas");  ///< that he takes over by it
    std::string FIELD(GachaName, "None", "Gacha");             ///< and what comes out there
    std::vector<Reward> FIELD(Rewards);
    std::vector<Reward> FIELD(VIPRewards);
};

struct Threshold {
    int FIELD(Score, 0, nullptr, {0, 1e9});
    RewardContainer FIELD(MainRewards);      ///< for the first time
    RewardContainer FIELD(RepeatedRewards);  ///< and from then on
};

/// What score makes how many stars, and what they pay. The lowest score comes first.
struct StarThresholdContainer {
    std::vector<Threshold> FIELD(thresholds);

    int MaxStars() const { return static_cast<int>(thresholds.size()); }
    int GetStars(int score) const;
    /// What all these stars pay together, for whoever had `bestStars` before.
    RewardContainer RewardFor(int stars, int bestStars) const;
};

/// Saved as "UnpaidStars" until he has got it.
struct EarnedByStars {
    std::string FIELD(Quest);
    RewardContainer FIELD(Reward);
};
SAVED_AS(EarnedByStars, "Vontra.Zan.Mission.QuestManager.EarnedByStars")

}  // namespace Vontra::Zan::Mission::QuestManager
