#pragma once

#include <vector>

#include "combat/inventory/QuestWeaponStuff.h"
#include "engine/math/Quat.h"
#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// What the quest does to the player.
class QuestPlayerHelper : public Helper {
public:
    virtual void EquipQuestWeapons(const std::vector<QuestWeaponStuff>& weaponsStuff, int selectIndex);
    virtual void EquipQuestWeapon(const QuestWeaponStuff& weaponStuff);
    virtual void UnequipQuestWeapon();
    virtual void ChangeFreezeHpPoints(bool status);  ///< nothing hurts him
    /// What stands there is sent away, also if he can't go.
    virtual bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport);
    virtual bool IsCanTeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) const;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
