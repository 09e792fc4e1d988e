#include "quests/helpers/QuestTimerHelper.h"

#include "quests/questmanager/IQuestManager.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestTimerHelper::SetQuestTime(float, bool) {}
void QuestTimerHelper::StopTimer() {}
void QuestTimerHelper::TogglePause(bool) {}
bool QuestTimerHelper::IsTimerActive() const { return false; }
std::optional<QuestTimer> QuestTimerHelper::GetQuestTimer() const { return {}; }

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
