#pragma once

#include "engine/base/DateTime.h"
#include "progression/achievements/AchievementInfo.h"

namespace Vontra::Zan::Global::Achievements {

/// How far he has come with one achievement.
class BaseAchievement {
public:
    explicit BaseAchievement(const AchievementInfo& info) : info(&info) {}

    /// Whether that makes another level, or several. After the last one it counts no more.
    bool AddRate(float deltaRate);
    void SetRewardLevel(int level) { rewardLevel = level; }
    void SetReceivedDate(DateTime date) { receivedDate = date; }

    const AchievementInfo& GetInfo() const { return *info; }
    AchievementType GetAchievementType() const { return info->achievementType; }
    float GetCurrentRate() const { return currentRate; }
    int GetCurrentLevel() const { return currentLevel; }  ///< levels that are reached
    int GetRewardLevel() const { return rewardLevel; }    ///< levels that are paid
    bool IsRewardAvailable() const { return rewardLevel < currentLevel; }
    bool IsComplete() const { return currentLevel == LevelCount(); }
    /// What the level that he works on takes; the last one, when all are reached.
    int GetNextLevelRate() const;
    DateTime GetReceivedDate() const { return receivedDate; }  ///< local, when he reached the first level

private:
    int LevelCount() const { return static_cast<int>(info->levels.size()); }

    const AchievementInfo* info;
    float currentRate = 0;
    int currentLevel = 0;
    int rewardLevel = 0;
    DateTime receivedDate;
};

}  // namespace Vontra::Zan::Global::Achievements
