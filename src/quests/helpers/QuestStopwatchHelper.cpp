#include "quests/helpers/QuestStopwatchHelper.h"

#include <algorithm>

#include "quests/questmanager/IQuestManager.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestStopwatchHelper::StartStopwatch(const std::vector<ScoreByTime>& scoreSettings, bool showOnUI, bool showStars) {
    currentScoreSettings = scoreSettings;
    std::ranges::stable_sort(currentScoreSettings, {}, &ScoreByTime::MinTime);
    isShowOnUI = showOnUI;
    isShowStars = showStars;
    isProcessed = true;
    timer = 0;
}

void QuestStopwatchHelper::UpdateProcess() {
    if (isProcessed) timer += time->Delta();
}

int QuestStopwatchHelper::GetResultedScore() const {
    int best = 0;
    for (const ScoreByTime& each : currentScoreSettings) {
        if (timer <= each.MinTime) best = std::max(best, each.Score);
    }
    return best;
}

std::optional<QuestTimer> QuestStopwatchHelper::GetQuestTimerForUI() const {
    if (!isProcessed || !isShowOnUI) return {};
    return QuestTimer{timer, isShowStars ? GetStarsCountForTimer() : -1};
}

float QuestStopwatchHelper::GetStarsCountForTimer() const {
    float before = 0;
    auto stars = static_cast<float>(currentScoreSettings.size());
    for (const ScoreByTime& each : currentScoreSettings) {
        if (timer <= each.MinTime) return stars - (timer - before) / (each.MinTime - before);
        before = each.MinTime;
        --stars;
    }
    return 0;
}

void QuestStopwatchHelper::ResetHelper() {
    isShowOnUI = isProcessed = false;
    timer = 0;
    currentScoreSettings.clear();
}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
