#include "progression/achievements/AchievementViewPanel.h"

#include "engine/math/Scalar.h"
#include "progression/achievements/AchievementRewardItem.h"

namespace Vontra::Zan::Global::Achievements {

void AchievementViewPanel::UpdateInfo(const BaseAchievement& achievement) {
    const AchievementInfo& info = achievement.GetInfo();
    icon->Owner().SetActive(!info.icon.empty());
    icon->SetDrawing(info.icon);
    achievementNameText->SetText(localizationManager->Translate(info.GetName()));
    descriptionText->SetText(localizationManager->Translate(info.descriptionKey));

    const int rate = RoundToInt(achievement.GetCurrentRate()), next = achievement.GetNextLevelRate();
    rateText->SetText(std::to_string(next) + " " + info.unitName);
    const float progress = next > 0 ? static_cast<float>(rate) / static_cast<float>(next) : 0;
    rateFillImage->SetShare(progress);
    percentText->SetText(std::to_string(static_cast<int>(progress * 100)) + "%");

    const std::vector<Reward> rewards = info.levels.empty() ? std::vector<Reward>() : info.levels[0].items;
    rewardContent->Show<AchievementRewardItem>(rewards, [&](AchievementRewardItem& item, const Reward& reward) {
        item.SetUp(databaseManager->GetInfo<IInfo>(reward.RewardName).GetIcon());
    });
    getButton->Owner().SetActive(achievement.IsRewardAvailable());
}

void AchievementViewPanel::OnClick(Action<void()> select, Action<void()> get) {
    FindComponent<Button>(Owner())->clicked.ListenAnew(*this, std::move(select));
    getButton->clicked.ListenAnew(*this, std::move(get));
}

void AchievementViewPanel::TakeFocus() {
    Button& begin = getButton->Owner().IsActive() ? *getButton : *FindComponent<Button>(Owner());
    begin.TakeFocus();
}

}  // namespace Vontra::Zan::Global::Achievements
