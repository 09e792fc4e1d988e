#pragma once

#include <vector>

#include "combat/camera/ICameraManager.h"
#include "core/container/Inject.h"
#include "engine/math/Quat.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/inventory/IInventoryManager.h"
#include "player/inventory/QuestWeaponStuff.h"
#include "player/manager/IPlayerManager.h"
#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// What the quest does to the player.
class QuestPlayerHelper final : public Helper {
public:
    void EquipQuestWeapons(const std::vector<QuestWeaponStuff>& weaponsStuff, int selectIndex);
    void EquipQuestWeapon(const QuestWeaponStuff& weaponStuff);
    void UnequipQuestWeapon();
    void ChangeFreezeHpPoints(bool status);  ///< nothing hurts him
    void StopPlayer();                       ///< he falls no further: so he can be taken elsewhere
    /// Whoever drives gets out, too: his vehicle stays where it is.
    void PutOnFoot();
    /// What stands there is sent away, also if he can't go. He sees what lies before him.
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport);
    bool IsCanTeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) const;
    void GetOffBoard();  ///< if he skates
    /// He neither falls, lies nor gets up, into a vehicle or out of it; nor does he fly or swim past, unless he may.
    bool IsSteady(bool mayGoOn) const;
    void StandUpright();  ///< at once, though he strikes a blow

    void ResetHelper() override;

private:
    Inject<IInventoryManager> inventoryManager;
    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<ICameraManager> cameraManager;
    bool isFreezeHpPoints = false;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
