#include "quests/helpers/QuestPlayerHelper.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestPlayerHelper::EquipQuestWeapons(const std::vector<QuestWeaponStuff>&, int) {}
void QuestPlayerHelper::EquipQuestWeapon(const QuestWeaponStuff&) {}
void QuestPlayerHelper::UnequipQuestWeapon() {}
void QuestPlayerHelper::ChangeFreezeHpPoints(bool) {}
bool QuestPlayerHelper::TeleportPlayer(Vec3, Quat, bool) { return false; }
bool QuestPlayerHelper::IsCanTeleportPlayer(Vec3, Quat, bool) const { return false; }

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
