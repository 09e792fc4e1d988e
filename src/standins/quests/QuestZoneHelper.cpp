#include "quests/helpers/QuestZoneHelper.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestZoneHelper::SetQuestZone(Vec3, float, float) {}
void QuestZoneHelper::RemoveQuestZone() {}
void QuestZoneHelper::SetZoneColor(Color) {}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
