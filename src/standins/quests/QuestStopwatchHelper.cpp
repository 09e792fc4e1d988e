#include "quests/helpers/QuestStopwatchHelper.h"

#include "quests/questmanager/IQuestManager.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestStopwatchHelper::StartStopwatch(const std::vector<Tasks::ScoreByTime>&, bool, bool) {}
int QuestStopwatchHelper::GetResultedScore() const { return 0; }
std::optional<QuestTimer> QuestStopwatchHelper::GetQuestTimerForUI() const { return {}; }
float QuestStopwatchHelper::GetStarsCountForTimer() const { return 0; }

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
