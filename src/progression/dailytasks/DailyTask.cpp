#include "progression/dailytasks/DailyTask.h"

#include <algorithm>

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Global::DailyTasks {

DailyTask::DailyTask(const BaseDailyTaskInfo& info, int seed, float progress, bool isRewardTaked)
    : info(&info),
      target(info.Pick(SeededRandom(seed))),
      count(RoundToInt(progress * static_cast<float>(target.Count))),
      isRewardTaked(isRewardTaked) {}

bool DailyTask::ReceiveEvent(const Fact& fact) {
    if (IsFinished()) return false;
    const int after = std::min(info->CountAfter(fact, target, count), target.Count);
    if (after == count) return false;
    const auto* const vehicle = std::get_if<GetInVehicleContainer>(&fact);
    if (vehicle && !countedVehicles.insert(vehicle->vehicleID).second) return false;
    count = after;
    return true;
}

}  // namespace Vontra::Zan::Global::DailyTasks
