#include <algorithm>

#include "engine/objects/Routine.h"
#include "engine/ui/controls/ScrollRect.h"
#include "progression/achievements/AchievementViewPanel.h"
#include "progression/achievements/AchievementsCategoryItem.h"
#include "progression/achievements/IAchievementProgress.h"
#include "progression/achievements/IAchievementsView.h"
#include "progression/achievements/RecentAchievementItem.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/achievements/IAchievementManager.h"
#include "services/panelmanager/ReturnableView.h"
#include "services/storage/IStorageManager.h"
#include "ui/menu/IMainUIView.h"

namespace Vontra::Zan::Global::Achievements {

namespace {

struct AchievementCategoryInfo {
    AchievementCategory FIELD(category);
    std::string FIELD(categoryName, "", "Text");
    std::string FIELD(categoryIcon, "", "Drawing");
};

struct AchievementsPanelStatus : ReturnablePanelStatus {
    AchievementCategory category{};
};

/// What he can collect comes first, then what he still works on, and at last what is done and paid.
int RankOf(const BaseAchievement& achievement) {
    if (achievement.IsRewardAvailable()) return 0;
    return achievement.IsComplete() ? 2 : 1;
}
bool ComesBefore(const BaseAchievement* one, const BaseAchievement* other) {
    const auto missing = [](const BaseAchievement& each) {
        return 1 - each.GetCurrentRate() / static_cast<float>(std::max(1, each.GetNextLevelRate()));
    };
    return std::pair(RankOf(*one), missing(*one)) < std::pair(RankOf(*other), missing(*other));
}

}  // namespace

/// What the city has noticed, and what he gets for it.
class AchievementsView final : public ReturnableView, public virtual IAchievementsView {
    COMPONENT()

    static constexpr int NumberOfDisplayedRecentAchievements = 10;

    std::vector<AchievementCategoryInfo> FIELD(categoryInfos);

    Inject<IAchievementProgress> achievementProgress;
    Inject<IAchievementManager> achievementManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IMenuRewardView> menuRewardView;
    Inject<IMainUIView> mainUIView;

    Ref<Rows> PART(categoryContentPanel);
    Ref<ScrollRect> PART(achievementScroll);
    Ref<Rows> PART(itemContentPanel);
    Ref<Object> PART(recentAchievementsPanel);
    Ref<Rows> PART(recentAchievementsContentPanel);

    AchievementCategory currentCategory{};
    AchievementType currentType = AchievementType::None;

    const TypeList* PostResolveDependency() const override { return Dependencies<IAchievementProgress>(); }
    void PostResolved() override {
        ReturnableView::PostResolved();
        achievementManager->AddListener<AchievementUpgradeEvent>(On<&AchievementsView::CountRewards>(this));
        CountRewards();
    }
    void CountRewards() {
        const auto& all = achievementProgress->GetAchievements();
        mainUIView->SetRewardsCount(static_cast<int>(std::ranges::count_if(all, &BaseAchievement::IsRewardAvailable)));
    }

    void Open() override {
        ReturnableView::Open();
        OpenCategory(AchievementCategory::Summary);
    }
    std::unique_ptr<ReturnablePanelStatus> GetPanelStatus() override {
        auto status = std::make_unique<AchievementsPanelStatus>();
        status->category = currentCategory;
        return status;
    }
    void Restore(const ReturnablePanelStatus& status) override {
        OpenCategory(static_cast<const AchievementsPanelStatus&>(status).category);
        if (currentType != AchievementType::None) FocusOn(currentType);
    }

    // -- Tabs

    void HANDLER(StepTab)(int step) {
        const int count = static_cast<int>(categoryInfos.size());
        const auto isOpen = [&](const auto& each) { return each.category == currentCategory; };
        const auto open = std::ranges::find_if(categoryInfos, isOpen) - categoryInfos.begin();
        OpenCategory(categoryInfos[(open + step + count) % count].category);
    }
    void OpenCategory(AchievementCategory category) {
        currentCategory = category;
        Repaint();
        achievementScroll->SetNormalizedPosition({0, 1});
        FocusOn([](const BaseAchievement& achievement) { return achievement.IsRewardAvailable(); });
    }
    std::vector<const BaseAchievement*> AchievementsOf(AchievementCategory category) const {
        std::vector<const BaseAchievement*> found;
        for (const BaseAchievement& each : achievementProgress->GetAchievements()) {
            if (category == AchievementCategory::Summary || category == each.GetInfo().category) found.push_back(&each);
        }
        return found;
    }

    // -- What is seen

    void Repaint() {
        ShowTabs();
        ShowRecentAchievements();
        ShowAchievements();
    }
    void ShowTabs() {
        categoryContentPanel->Show<AchievementsCategoryItem>(categoryInfos, [this](auto& tab, const auto& info) {
            const auto all = AchievementsOf(info.category);
            const auto completed = std::ranges::count_if(all, &BaseAchievement::IsComplete);
            tab.Repaint(info.categoryIcon, localizationManager->Translate(info.categoryName),
                        static_cast<int>(completed), static_cast<int>(all.size()));
            tab.SetOpen(info.category == currentCategory);
            tab.OnClick([this, category = info.category] { OpenCategory(category); });
        });
    }
    void ShowRecentAchievements() {
        auto recent = AchievementsOf(AchievementCategory::Summary);
        std::erase_if(recent, [](const BaseAchievement* each) { return !each->IsComplete(); });
        std::ranges::stable_sort(recent, std::greater(), &BaseAchievement::GetReceivedDate);
        if (recent.size() > NumberOfDisplayedRecentAchievements) recent.resize(NumberOfDisplayedRecentAchievements);
        recentAchievementsPanel->SetActive(currentCategory == AchievementCategory::Summary && !recent.empty());
        recentAchievementsContentPanel->Show<RecentAchievementItem>(recent, [this](auto& item, const auto* each) {
            item.SetUp(each->GetInfo().icon, each->IsRewardAvailable(),
                       [this, type = each->GetAchievementType()] { OpenAchievement(type); });
        });
    }
    void ShowAchievements() {
        itemContentPanel->Show<AchievementViewPanel>(Shown(), [this](auto& panel, const BaseAchievement* each) {
            const AchievementType type = each->GetAchievementType();
            panel.UpdateInfo(*each);
            panel.SetSelected(type == currentType);
            panel.OnClick([this, type] { ViewAchievement(type); }, [this, type] { GetReward(type); });
        });
    }
    std::vector<const BaseAchievement*> Shown() const {
        auto shown = AchievementsOf(currentCategory);
        if (currentCategory == AchievementCategory::Summary) std::ranges::stable_sort(shown, ComesBefore);
        return shown;
    }

    // -- One of them

    void ViewAchievement(AchievementType type) {
        currentType = type;
        ShowAchievements();
    }
    void OpenAchievement(AchievementType type) override {
        if (!achievementProgress->FindAchievement(type)) return;
        currentType = type;
        OpenCategory(AchievementCategory::Summary);
        FocusOn(type);
    }
    void FocusOn(AchievementType type) {
        FocusOn([type](const BaseAchievement& achievement) { return achievement.GetAchievementType() == type; });
    }
    /// The keys begin with the first of that kind, or else with the first of all.
    template <class IsWanted>
    void FocusOn(IsWanted isWanted) {
        const auto shown = Shown();
        if (shown.empty()) return;
        const auto found = std::ranges::find_if(shown, [&](const auto* each) { return isWanted(*each); });
        const int index = found == shown.end() ? 0 : static_cast<int>(found - shown.begin());
        Object& row = *itemContentPanel->At(index);
        FindComponent<AchievementViewPanel>(row)->TakeFocus();
        Start(ScrollTo(FindComponent<RectTransform>(row)));
    }
    Routine ScrollTo(Ref<RectTransform> row) {
        co_await NextFrame();  // then it lies where it belongs
        achievementScroll->Show(*row);
    }

    void GetReward(AchievementType type) {
        const std::vector<Reward> rewards = achievementProgress->CollectReward(type);
        CountRewards();
        currentType = type;
        OpenCategory(AchievementCategory::Summary);  // the keys go on with the next reward
        menuRewardView->Open(storageManager->GetUIRewardItems(rewards), {});
    }
};

}  // namespace Vontra::Zan::Global::Achievements
