#include "progression/dailytasks/DailyTaskInfo.h"

#include <algorithm>

#include "progression/dailytasks/IDailyTasksManager.h"
#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Global::DailyTasks {

namespace {

template <class T>
const T& PickOne(const std::vector<T>& from, SeededRandom& random) {
    return from.at(random.Range(0, static_cast<int>(from.size())));
}

}  // namespace

DEFINE_RECORD(BaseDailyTaskInfo)

DailyTaskTarget BaseDailyTaskInfo::Pick(SeededRandom random) const {
    const DailyTaskVariant& variant = DrawsVariant() ? PickOne(taskVariants, random) : taskVariants.at(0);
    DailyTaskTarget target{variant.Difficult, variant.Count.MinValue, {}, nullptr};
    Draw(variant, target, random);
    target.Rewards = &PickOne(variant.RewardsVariants, random).Rewards;
    return target;
}
void BaseDailyTaskInfo::DrawCount(const DailyTaskVariant& variant, DailyTaskTarget& target, SeededRandom& random) {
    target.Count = random.Range(variant.Count.MinValue, variant.Count.MaxValue);
}
void BaseDailyTaskInfo::DrawName(const DailyTaskVariant& variant, DailyTaskTarget& target, SeededRandom& random) {
    target.Name = PickOne(variant.Targets, random);
}

std::string BaseDailyTaskInfo::Complaint(const IDatabaseManager& others) const {
    constexpr size_t Needed = IDailyTasksManager::TasksPerDay + 1;  // one more to swap for
    if (others.GetAllInfoByType<BaseDailyTaskInfo>().size() < Needed) return "a day takes six kinds of tasks";
    if (taskVariants.empty()) return "it has no taskVariants";
    for (const DailyTaskVariant& variant : taskVariants) {
        if (variant.Count.MinValue > variant.Count.MaxValue) return "a Count is upside down";
        if (variant.RewardsVariants.empty()) return "a variant has no RewardsVariants";
        const bool needsNames = descriptionKey.find(subDescriptionKey.empty() ? "{0}" : "{1}") != std::string::npos;
        if (needsNames && variant.Targets.empty()) return "a variant has no Targets";
    }
    return {};
}

}  // namespace Vontra::Zan::Global::DailyTasks
