#include "quests/helpers/QuestScoreHelper.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

int QuestScoreHelper::GetScore() const { return 0; }
void QuestScoreHelper::SetScore(int) {}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
