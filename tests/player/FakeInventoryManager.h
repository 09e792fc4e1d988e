#pragma once

#include <algorithm>

#include "combat/weapon/WeaponInfo.h"
#include "engine/base/Tracked.h"
#include "player/inventory/IInventoryManager.h"
#include "player/inventory/QuestWeaponStuff.h"

namespace Vontra {

/// One hand, and pockets of which tests say what they hold.
class FakeInventoryManager : public Tracked, public virtual IInventoryManager {
public:
    const WeaponInfo* weapon = nullptr;
    int ammo = 0;
    std::vector<std::string> usables;  ///< that he still has

    void Take(const WeaponInfo* other) {
        weapon = other;
        RaiseEvent<ChangeCurrentWeaponEvent>({{weapon}, {}});
    }

    const IWeapon* GetCurrentWeapon() const override { return weapon; }
    const WeaponInfo* GetCurrentWeaponInfo() const override { return weapon; }
    bool IsAvailableToShoot() override { return ammo > 0; }
    void DecreaseAmmo() override { --ammo; }
    void StartReloading() override {}
    bool WeaponIsReloading() const override { return false; }
    int GetTotalAmmo() const override { return 0; }
    int GetLoadedAmmo() const override { return ammo; }
    void ToggleInfinityAmmo(bool) override {}
    void ReplaceWeapon(int) override {}
    void SwitchWeapon(bool) override {}
    int GetCurrentWeaponIndex() const override { return 0; }
    bool CanChangeWeapon() const override { return false; }
    EquippedWeaponStuff GetEquippedWeaponStuff(int) const override { return {}; }
    std::vector<EquippedWeaponStuff> GetAllEquippedWeaponsStuffs() const override { return {}; }
    std::string GetIconForEquippedWeapon(const std::string&) const override { return {}; }
    void EquipQuestWeapons(std::vector<QuestWeaponStuff>, int) override {}
    void UnequipQuestWeapons() override {}
    bool HaveQuestWeapon() const override { return false; }
    bool IsQuestWeaponEquiped() const override { return false; }
    void EquipVehicleWeapon(const std::string&, const std::vector<Object*>&, int) override {}
    void UnequipVehicleWeapon() override {}
    int GetUsableItemCount(const std::string& itemName) const override {
        return static_cast<int>(std::count(usables.begin(), usables.end(), itemName));
    }
    bool TryToUseUsable(const std::string& usableId) override { return std::erase(usables, usableId) > 0; }
    void UseExtraUsable(const std::string&) override {}
};

}  // namespace Vontra
