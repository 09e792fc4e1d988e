#include "quests/helpers/QuestPoliceHelper.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestPoliceHelper::ChangeFreezeCriminalPoints(bool) {}
void QuestPoliceHelper::ResetCriminal() {}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
