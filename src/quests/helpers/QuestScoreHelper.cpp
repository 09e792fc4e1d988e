#include "quests/helpers/QuestScoreHelper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

int QuestScoreHelper::GetScore() const { return score; }
void QuestScoreHelper::SetScore(int newScore) { score = newScore; }

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
