#include "quests/questmanager/QuestRewards.h"

#include <algorithm>

namespace Vontra::Zan::Mission::QuestManager {

namespace {

void Merge(const std::vector<Reward>& more, std::vector<Reward>& into) {
    for (const Reward& reward : more) {
        const auto same = std::ranges::find(into, reward.RewardName, &Reward::RewardName);
        if (same != into.end()) {
            same->Count += reward.Count;
        } else {
            into.push_back(reward);
        }
    }
}

}  // namespace

int StarThresholdContainer::GetStars(int score) const {
    const auto missed = std::ranges::find_if(thresholds, [&](const Threshold& each) { return each.Score > score; });
    return static_cast<int>(missed - thresholds.begin());
}

RewardContainer StarThresholdContainer::RewardFor(int stars, int bestStars) const {
    RewardContainer all;
    for (int star = 0; star < std::min(stars, MaxStars()); ++star) {
        const Threshold& threshold = thresholds[star];
        const RewardContainer& reward = star < bestStars ? threshold.RepeatedRewards : threshold.MainRewards;
        all.RewardExp += reward.RewardExp;
        all.AreaReputationReward.Area = reward.AreaReputationReward.Area;
        all.AreaReputationReward.ReputationValue += reward.AreaReputationReward.ReputationValue;
        all.LightGreenAreaUnlock = reward.LightGreenAreaUnlock;
        all.GachaName = reward.GachaName;
        Merge(reward.Rewards, all.Rewards);
        Merge(reward.VIPRewards, all.VIPRewards);
    }
    return all;
}

}  // namespace Vontra::Zan::Mission::QuestManager
