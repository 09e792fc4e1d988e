#include "progression/achievements/BaseAchievement.h"

namespace Vontra::Zan::Global::Achievements {

bool BaseAchievement::AddRate(float deltaRate) {
    if (IsComplete()) return false;
    const int before = currentLevel;
    currentRate += deltaRate;
    while (!IsComplete() && currentRate >= static_cast<float>(GetNextLevelRate())) ++currentLevel;
    if (IsComplete()) currentRate = static_cast<float>(GetNextLevelRate());
    return currentLevel > before;
}

int BaseAchievement::GetNextLevelRate() const {
    if (info->levels.empty()) return 0;
    return info->levels[std::min(currentLevel, LevelCount() - 1)].Rate;
}

}  // namespace Vontra::Zan::Global::Achievements
