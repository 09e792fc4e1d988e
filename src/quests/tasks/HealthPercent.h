#pragma once

#include <algorithm>
#include <cmath>

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// What is left of someone's health, as a whole number: 0 to 100.
inline int HealthPercent(float health, float maximum) {
    return std::clamp(static_cast<int>(std::nearbyint(health / maximum * 100)), 0, 100);
}

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
