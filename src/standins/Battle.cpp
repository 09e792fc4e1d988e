/*
 * Serves the battlefield and player-shooting interfaces from one component that keeps no state.
 * Sources, weapons and aiming bounds passed in are dropped, so queries answer the same whatever
 * was registered before.
 */
#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/playershoot/IPlayerShootManager.h"
#include "combat/weapon/IWeapon.h"
#include "core/Manager.h"

namespace Vontra::StandIns {

/// Nobody shoots yet.
class Battle final : public Component, public virtual IBattlefieldManager, public virtual IPlayerShootManager {
    COMPONENT()

    void RegisterSource(int, BfSourceType, Vec3, float) override {}
    // Empty for any argument, in step with the zero from GetBattlefieldsCount.
    std::vector<BattlefieldMemberInfo> GetBattlefieldMembers(int) const override { return {}; }
    void ResetAllBattlefields() override {}
    int GetBattlefieldsCount() const override { return 0; }

    bool IsShooting() const override { return false; }
    void SetBoundAngels(float, float) override {}
    void SetBoundVolume(const Bounds&) override {}
    void ResetBoundVolume() override {}
    void SetAimShoot(bool) override {}
    void EquipSlotWeapon(const IWeapon*, const std::vector<Object*>&, int) override {}
    void UnequipAllVehicleSlotWeapon() override {}
};

}  // namespace Vontra::StandIns
