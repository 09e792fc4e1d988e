#include "progression/dailytasks/LatePay.h"

#include "quests/rewardui/IMenuRewardView.h"

namespace Vontra::Zan::Global::DailyTasks {

LatePay::LatePay() = default;

void LatePay::Restore() { unseen = preferenceManager->LoadValue(UnseenPay, unseen); }

void LatePay::Pay(const std::vector<Reward>& rewards) {
    if (rewards.empty()) return;
    for (const Reward& reward : rewards) {
        storageManager->GiveReward(reward);
        unseen[reward.RewardName] += reward.Count;
    }
    preferenceManager->SaveValue(UnseenPay, unseen);
}

void LatePay::ShowWhenFree() {
    if (unseen.IsEmpty() || !canvasManager->IsInGlobalView()) return;
    if (panelManager->IsHaveOpenedPopup() || tutorialManager->IsTutorialActive()) return;
    std::vector<Reward> rewards;
    for (const auto& [name, count] : unseen) rewards.push_back({.RewardName = name, .Count = count});
    unseen.Clear();
    preferenceManager->SaveValue(UnseenPay, unseen);
    menuRewardView->OpenWithReason("For your last daily tasks", storageManager->GetUIRewardItems(rewards));
}

}  // namespace Vontra::Zan::Global::DailyTasks
