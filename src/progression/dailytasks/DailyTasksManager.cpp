#include <algorithm>
#include <array>

#include "core/Manager.h"
#include "core/extensions/Formatted.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/math/Random.h"
#include "engine/objects/Time.h"
#include "monetization/ads/IAdsManager.h"
#include "progression/buildings/BuildingInfo.h"
#include "progression/dailytasks/DailyTask.h"
#include "progression/dailytasks/DailyTaskChances.h"
#include "progression/dailytasks/IDailyTasksManager.h"
#include "progression/dailytasks/IDailyTasksView.h"
#include "progression/dailytasks/LatePay.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/achievements/IAchievementManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/items/Currencies.h"
#include "services/items/ShopItemInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/preferences/IPreferenceCleaner.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"

namespace Vontra::Zan::Global::DailyTasks {

class DailyTasksManager final : public Component,
                                public virtual IDailyTasksManager,
                                public virtual IPostResolved,
                                public virtual IFactReceiver {
    COMPONENT()

    static constexpr float CheckDatePeriod = 1;  // s; the screen counts down to it
    static constexpr float CheckNotificationPeriod = 10;
    static constexpr int NotificationPriority = 80;
    static constexpr int NoNotification = GameNotificationParametrs::NewId;
    // How keys end that begin with a day.
    static constexpr const char *ChangedForADS = "DailyTaskWasChangedForADS",
                                *FinishTaked = "DailyTasksFinishRewardsTaked", *Seed = "DailyTaskSeedSuffix",
                                *Progress = "DailyTaskProgress", *RewardTaked = "DailyTaskRewardTakedSuffix";

    std::vector<RewardsVariant> FIELD(finishRewardVariants);
    int FIELD(changeTaskPrice, 2, "gems", {0, 1e6});
    std::string FIELD(changeForAdsSprite, "", "Drawing");
    std::string FIELD(totalRewardNotificationSprite, "", "Drawing");
    std::string FIELD(DailyTaskUpdatedNotificationSprite, "", "Drawing");

    Inject<IDatabaseManager> databaseManager;
    Inject<ITimeManager> timeManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IPreferenceCleaner> preferenceCleaner;
    Inject<Storage::IStorageManager> storageManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IAdsManager> adsManager;
    Inject<IMenuRewardView> menuRewardView;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<IDailyTasksView> dailyTasksView;
    Inject<IAchievementManager> achievementManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IGameMechanicManager> gameMechanicManager;
    Inject<Random> random;
    DailyTaskChances chances;
    LatePay latePay;

    struct TaskOfToday {
        DailyTask Task;
        int NotificationID = NoNotification;
    };
    std::vector<TaskOfToday> tasks;
    DateTime currentTasksDate;
    int currentFinishRewardIndex = 0;
    bool canChangeTaskForADS = false, finishRewardsTaked = false;
    int finishRewardNotificationID = NoNotification, tasksUpdateNotificationID = NoNotification;
    bool needToShowTasksUpdateNotification = false;
    SlowUpdateProc checkDate{[this] { CheckDate(); }, CheckDatePeriod};
    SlowUpdateProc checkNotification{[this] { ShowTasksUpdate(); }, CheckNotificationPeriod};

    const TypeList* PostResolveDependency() const override {
        return Dependencies<IDatabaseManager, ITimeManager, IPreferenceManager, IAchievementManager>();
    }
    void PostResolved() override {
        latePay.Restore();
        timeManager->AddListener<ServerTimeSyncEvent>(On<&DailyTasksManager::CheckDate>(this));
    }
    void OnFrame() override {
        checkDate.ProceedOnFixedUpdate(GetTime().UnscaledDelta());
        checkNotification.ProceedOnFixedUpdate(GetTime().UnscaledDelta());
        latePay.ShowWhenFree();
    }

    // -- The tasks of a day

    /// Also just before midnight, if the clock is corrected then; but not for a day that a wrong clock has named.
    static bool IsSameDay(DateTime earlier, DateTime later) {
        const double days = (later.Date() - earlier.Date()).TotalDays();
        return days < 1 && days >= -1;
    }
    void CheckDate() {
        const std::optional<DateTime> now = timeManager->GetServerTime();
        if (!now || (IsTasksInited() && IsSameDay(currentTasksDate, *now))) return;
        ForgetNotifications();
        InitTasks(*now);
        RecalculateTasks();
        RaiseEvent<DailyTasksChangedEvent>({});
    }
    void InitTasks(DateTime now) {
        currentTasksDate = preferenceManager->LoadValue("GetDailyTasksTime", DateTime::Min());
        const bool isNew = !IsSameDay(currentTasksDate, now);
        if (isNew) {
            CloseLastDay();
            currentTasksDate = now.Date();
        }
        preferenceManager->SaveValue("GetDailyTasksTime", currentTasksDate);
        InitFinishReward(isNew);

        std::vector<const BaseDailyTaskInfo*> infos(TasksPerDay);
        if (!isNew) infos = LoadInfos();
        std::vector<bool> isDrawn(TasksPerDay);
        for (int i = 0; i < TasksPerDay; ++i) {
            if (infos[i]) continue;
            infos[i] = DrawInfo(infos);
            isDrawn[i] = true;
        }
        tasks.clear();
        for (int i = 0; i < TasksPerDay; ++i) {
            tasks.push_back({isDrawn[i] ? NewTask(*infos[i]) : RestoreTask(*infos[i])});
        }
        SaveNames();
        needToShowTasksUpdateNotification = isNew;
    }
    /// Whoever has done something that day gets what it is worth, though he hasn't come for it.
    void CloseLastDay() {
        InitFinishReward(false);
        std::vector<Reward> owed;
        const auto add = [&owed](const std::vector<Reward>& rewards) {
            owed.insert(owed.end(), rewards.begin(), rewards.end());
        };
        int finished = 0;
        for (const BaseDailyTaskInfo* const info : LoadInfos()) {
            if (!info) continue;
            const DailyTask task = RestoreTask(*info);
            finished += task.IsFinished();
            if (task.IsCanTakeReward()) add(*task.GetTarget().Rewards);
        }
        if (finished == TasksPerDay && !finishRewardsTaked) add(FinishRewards());
        latePay.Pay(owed);
        preferenceCleaner->ForgetValues(IsOfSomeDay);
    }
    void InitFinishReward(bool isNew) {
        const int count = static_cast<int>(finishRewardVariants.size());
        currentFinishRewardIndex = preferenceManager->LoadValue("DailyTasksFinishRewardIndex", 0);
        if (isNew || currentFinishRewardIndex < 0 || currentFinishRewardIndex >= count) {
            currentFinishRewardIndex = random->Range(0, count);
            preferenceManager->SaveValue("DailyTasksFinishRewardIndex", currentFinishRewardIndex);
        }
        canChangeTaskForADS = !preferenceManager->LoadValue<bool>(ChangedForADSKey()).value_or(false);
        finishRewardsTaked = preferenceManager->LoadValue<bool>(FinishTakedKey()).value_or(false);
    }
    /// Null for those that another version of the game knew.
    std::vector<const BaseDailyTaskInfo*> LoadInfos() const {
        const auto names = preferenceManager->LoadValue("DailyTasksNames", std::vector<std::string>());
        std::vector<const BaseDailyTaskInfo*> infos(TasksPerDay);
        for (size_t i = 0; i < std::min(names.size(), infos.size()); ++i) {
            infos[i] = databaseManager->FindInfo<BaseDailyTaskInfo>(names[i]);
        }
        return infos;
    }
    /// None of these, and none that he couldn't do.
    const BaseDailyTaskInfo* DrawInfo(const std::vector<const BaseDailyTaskInfo*>& current) {
        auto candidates = databaseManager->GetAllInfoByType<BaseDailyTaskInfo>();
        std::erase_if(candidates, [&](const BaseDailyTaskInfo* info) {
            return std::ranges::find(current, info) != current.end() || !chances.Has(info->GetNeed());
        });
        return candidates.at(random->Range(0, static_cast<int>(candidates.size())));
    }
    DailyTask NewTask(const BaseDailyTaskInfo& info) {
        const int seed = random->Range(0, std::numeric_limits<int>::max());
        preferenceManager->SaveValue(SeedKeyOf(info), seed);
        preferenceManager->SaveValue(ProgressKeyOf(info), 0.0f);
        preferenceManager->SaveValue(TakedKeyOf(info), false);
        return {info, seed, 0, false};
    }
    DailyTask RestoreTask(const BaseDailyTaskInfo& info) const {
        return {info, preferenceManager->LoadValue(SeedKeyOf(info), 0),
                preferenceManager->LoadValue(ProgressKeyOf(info), 0.0f),
                preferenceManager->LoadValue(TakedKeyOf(info), false)};
    }

    // -- What is remembered

    std::string DateText() const { return currentTasksDate.Date().Format("MM/dd/yyyy HH:mm:ss"); }
    std::string ChangedForADSKey() const { return DateText() + ChangedForADS; }
    std::string FinishTakedKey() const { return DateText() + FinishTaked; }
    std::string SeedKeyOf(const IInfo& info) const { return info.GetName() + DateText() + Seed; }
    std::string ProgressKeyOf(const IInfo& info) const { return info.GetName() + DateText() + Progress; }
    std::string TakedKeyOf(const IInfo& info) const { return info.GetName() + DateText() + RewardTaked; }
    /// Each day has keys of its own.
    static bool IsOfSomeDay(const std::string& key) {
        return std::ranges::any_of(std::array{ChangedForADS, FinishTaked, Seed, Progress, RewardTaked},
                                   [&](const char* end) { return key.ends_with(end); });
    }
    void SaveNames() {
        std::vector<std::string> names;
        for (const TaskOfToday& each : tasks) names.push_back(each.Task.GetInfo().GetName());
        preferenceManager->SaveValue("DailyTasksNames", names);
    }

    // -- Progress

    /// What one fact completes may be a fact for the others: that one comes first, and finds the same list.
    void ReceiveEvent(const Fact& fact) override {
        for (size_t i = 0; i < tasks.size(); ++i) {
            TaskOfToday& each = tasks[i];
            if (!each.Task.ReceiveEvent(fact)) continue;
            preferenceManager->SaveValue(ProgressKeyOf(each.Task.GetInfo()), each.Task.GetProgress());
            if (each.Task.IsFinished()) Finish(each);
            RecalculateTasks();
        }
    }
    void Finish(TaskOfToday& task) {
        task.NotificationID = Notify(task.Task.GetInfo().icon, CompleteText(DescriptionOf(task.Task)), "GET");
        if (GetFinishedCount() == GetDailyTasksCount()) {
            const std::string all = localizationManager->Translate("COMPLETE ALL DAILY TASKS");
            finishRewardNotificationID = Notify(totalRewardNotificationSprite, CompleteText(all), "GET");
        }
        achievementManager->SendEvent(AchievementType::CompleteDailyTasks, 1);
    }
    void RecalculateTasks() {
        const auto ready = std::ranges::count_if(tasks, [](const auto& each) { return each.Task.IsCanTakeReward(); });
        RaiseEvent<DailyTasksChangeCountEvent>(
            {GetDailyTasksCount(), static_cast<int>(ready) + (IsCanTakeFinishRewards() ? 1 : 0)});
    }

    // -- Notices

    std::string CompleteText(std::string description) const {
        if (description.ends_with('.')) description.pop_back();
        return Formatted(localizationManager->Translate("daily task completed!"), {description});
    }
    /// Then he has enough to do, and hears of the tasks later.
    bool IsNewHere() const { return !gameMechanicManager->GetMechanicState(GameMechanicType::DailyTasks); }
    int Notify(const std::string& icon, const std::string& text, const char* button) {
        if (IsNewHere()) return NoNotification;
        const auto open = [this] {
            canvasManager->OpenGlobalView(GlobalView::Menu);
            dailyTasksView->Open();
        };
        GameNotificationParametrs notice(icon, text, open, EventContextType::Global, {}, NotificationPriority);
        notice.ViewParams.ButtonText = button;
        notice.ViewParams.CanSwipeRemove = true;
        notice.NeedTranslateText = false;
        notice.RemoveAfterLostFocus = true;  // the menu counts what waits for him
        return gameNotificationsManager->RegisterGameNotification(notice);
    }
    void Forget(int& notification) {
        gameNotificationsManager->RemoveGameNotification(std::exchange(notification, NoNotification));
    }
    /// What was done yesterday is paid.
    void ForgetNotifications() {
        for (TaskOfToday& each : tasks) Forget(each.NotificationID);
        Forget(finishRewardNotificationID);
        Forget(tasksUpdateNotificationID);
    }
    void ShowTasksUpdate() {
        if (IsNewHere()) return;
        if (!std::exchange(needToShowTasksUpdateNotification, false)) return;
        const std::string text = localizationManager->Translate("DailyTaskUpdatedMessageKey");
        tasksUpdateNotificationID = Notify(DailyTaskUpdatedNotificationSprite, text, "OPEN");
    }
    void DailyTasksViewOnOpen() override {
        needToShowTasksUpdateNotification = false;
        Forget(tasksUpdateNotificationID);
    }

    // -- What the screen asks

    bool IsTasksInited() const override { return !tasks.empty(); }
    int GetDailyTasksCount() const override { return static_cast<int>(tasks.size()); }
    DailyTaskViewInfo GetDailyTaskViewInfoAtIndex(int index) const override {
        const DailyTask& task = tasks.at(index).Task;
        const BaseDailyTaskInfo& info = task.GetInfo();
        const bool isCounted = !info.subDescriptionKey.empty();
        return {info.icon,
                DescriptionOf(task),
                isCounted ? localizationManager->Translate(info.subDescriptionKey) : "",
                task.GetTarget().Difficult,
                task.GetProgress(),
                isCounted ? std::to_string(task.GetCount()) + "/" + std::to_string(task.GetTarget().Count) : "",
                task.IsFinished(),
                task.IsCanTakeReward(),
                storageManager->GetUIRewardItems(*task.GetTarget().Rewards)};
    }
    std::string DescriptionOf(const DailyTask& task) const {
        const BaseDailyTaskInfo& info = task.GetInfo();
        const std::string text = localizationManager->Translate(info.descriptionKey);
        const std::string name = localizationManager->Translate(TitleKeyOf(task.GetTarget().Name));
        if (info.subDescriptionKey.empty()) return Formatted(text, {name});
        return Formatted(text, {std::to_string(task.GetTarget().Count), name});
    }
    /// Of a vehicle, a weapon or a building; sides and kinds of goods are texts themselves.
    std::string TitleKeyOf(const std::string& name) const {
        if (const auto* const item = databaseManager->FindInfo<ShopItemInfo>(name)) return item->titleKey;
        if (const auto* const building = databaseManager->FindInfo<BuildingInfo>(name)) return building->nameKey;
        return name;
    }

    // -- Rewards

    const std::vector<Reward>& FinishRewards() const {
        return finishRewardVariants.at(currentFinishRewardIndex).Rewards;
    }
    std::vector<ItemViewInfo> GetFinishRewards() const override {
        return storageManager->GetUIRewardItems(FinishRewards());
    }
    int GetFinishedCount() const override {
        return static_cast<int>(std::ranges::count_if(tasks, [](const auto& each) { return each.Task.IsFinished(); }));
    }
    float GetOverallProgress() const override {
        float sum = 0;
        for (const TaskOfToday& each : tasks) sum += each.Task.GetProgress();
        return tasks.empty() ? 0 : sum / static_cast<float>(tasks.size());
    }
    bool IsCanTakeFinishRewards() const override {
        return IsTasksInited() && !finishRewardsTaked && GetFinishedCount() == GetDailyTasksCount();
    }
    void TakeTaskRewardsAtIndex(int index) override {
        TaskOfToday& task = tasks.at(index);
        if (!task.Task.IsCanTakeReward()) return;
        task.Task.SetRewardTaked();
        preferenceManager->SaveValue(TakedKeyOf(task.Task.GetInfo()), true);
        Forget(task.NotificationID);
        Give(*task.Task.GetTarget().Rewards);
    }
    void TakeFinishRewards() override {
        if (!IsCanTakeFinishRewards()) return;
        finishRewardsTaked = true;
        preferenceManager->SaveValue(FinishTakedKey(), true);
        Forget(finishRewardNotificationID);
        Give(FinishRewards());
    }
    void Give(const std::vector<Reward>& rewards) {
        for (const Reward& reward : rewards) storageManager->GiveReward(reward);
        RecalculateTasks();
        menuRewardView->Open(storageManager->GetUIRewardItems(rewards), {});
    }

    // -- Another task

    bool IsCanChangeTaskForADS() const override { return canChangeTaskForADS && adsManager->IsRewardReady(); }
    int GetChangeTaskPrice() const override { return changeTaskPrice; }
    std::string GetChangeTaskSprite() const override {
        return IsCanChangeTaskForADS() ? changeForAdsSprite
                                       : databaseManager->GetInfo<IInfo>(Currencies::Gems).GetIcon();
    }
    void ChangeTask(int index) override {
        if (tasks.at(index).Task.IsFinished() || storageManager->Gems() < changeTaskPrice) return;
        storageManager->ChangeItemCount(Currencies::Gems, -changeTaskPrice);
        ChangeTaskAtIndex(index);
    }
    void ChangeTaskForADS(int index) override {
        if (!IsCanChangeTaskForADS()) return;
        adsManager->RunRewardAds(
            [this, index, info = &tasks.at(index).Task.GetInfo(), date = currentTasksDate](AdsResult result) {
                // Meanwhile the advert itself may have finished that task, or midnight has taken it away.
                const bool isStillThere = date == currentTasksDate && &tasks.at(index).Task.GetInfo() == info;
                if (result != AdsResult::Finished || !isStillThere || tasks[index].Task.IsFinished()) return;
                canChangeTaskForADS = false;
                preferenceManager->SaveValue(ChangedForADSKey(), true);
                ChangeTaskAtIndex(index);
            });
    }
    void ChangeTaskAtIndex(int index) {
        std::vector<const BaseDailyTaskInfo*> current;
        for (const TaskOfToday& each : tasks) current.push_back(&each.Task.GetInfo());
        tasks.at(index) = {NewTask(*DrawInfo(current))};
        SaveNames();
        RecalculateTasks();
        RaiseEvent<DailyTasksChangedEvent>({});
    }
};

}  // namespace Vontra::Zan::Global::DailyTasks
