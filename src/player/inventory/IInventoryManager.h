#pragma once

#include <string>
#include <vector>

#include "combat/weapon/WeaponSlot.h"
#include "core/container/Bean.h"
#include "core/events/IEventController.h"

namespace engine {
class Object;
}
namespace Vontra::Zan::Common::Weapon {
class IWeapon;
struct WeaponInfo;
}  // namespace Vontra::Zan::Common::Weapon
namespace Vontra {
using Zan::Common::Weapon::IWeapon;
using Zan::Common::Weapon::WeaponInfo;
}  // namespace Vontra

namespace Vontra::Zan::Mission::Inventory {

struct QuestWeaponStuff;

struct InventoryEvent : BaseEvent {};
struct ChangeCurrentWeaponEvent : InventoryEvent {};  ///< both
struct ChangeAmmoCountEvent : InventoryEvent {};      ///< AmmoParametrs, and after a shot the weapon
struct ChangeClothEvent : InventoryEvent {};
struct StartReloadEvent : InventoryEvent {};
struct EndReloadEvent : InventoryEvent {};
struct InventoryEventParametrs {
    struct {
        const IWeapon* NewCurrentWeapon = nullptr;  ///< stays the same object while its values change
    } WeaponParametrs;
    struct {
        int CurrentAmmoCount = 0, TotalAmmoCount = 0, CartridgeClipSize = 0;  ///< in the clip, beside it, its size
    } AmmoParametrs;
};

struct PlayerWeaponAmmo {
    bool HasAmmo = false;
    int TotalAmmo = 0, CartridgeAmmo = 0;  ///< beside the clip, in it
};
struct EquippedWeaponStuff {
    std::string WeaponName, Sprite;
    PlayerWeaponAmmo Ammo;
    WeaponSlot Slot{};
};

/// What the player has at hand during a mission. Indices are those of the weapons that he can choose from now: his own,
/// or those that a quest has lent him.
class IInventoryManager : public virtual IBean,
                          public virtual IEventController<InventoryEvent, InventoryEventParametrs> {
public:
    static constexpr int InfiniteAmmo = 999;  ///< is shown for it

    // The weapon in his hand; both are null before the first one.
    virtual const IWeapon* GetCurrentWeapon() const = 0;  ///< as he uses it
    virtual const WeaponInfo* GetCurrentWeaponInfo() const = 0;
    /// Whether it can shoot now. If it is empty, he loads it, or hears that there is nothing left.
    virtual bool IsAvailableToShoot() = 0;
    virtual void DecreaseAmmo() = 0;
    virtual void StartReloading() = 0;
    virtual bool WeaponIsReloading() const = 0;
    virtual int GetTotalAmmo() const = 0;   ///< beside the clip
    virtual int GetLoadedAmmo() const = 0;  ///< in the clip
    virtual void ToggleInfinityAmmo(bool status) = 0;

    virtual void ReplaceWeapon(int weaponIndex) = 0;
    virtual void SwitchWeapon(bool toRight) = 0;
    virtual int GetCurrentWeaponIndex() const = 0;
    virtual bool CanChangeWeapon() const = 0;
    virtual EquippedWeaponStuff GetEquippedWeaponStuff(int index) const = 0;
    virtual std::vector<EquippedWeaponStuff> GetAllEquippedWeaponsStuffs() const = 0;
    virtual std::string GetIconForEquippedWeapon(const std::string& weaponName) const = 0;

    virtual void EquipQuestWeapons(std::vector<QuestWeaponStuff> weapons, int selectIndex = 0) = 0;
    virtual void UnequipQuestWeapons() = 0;
    virtual bool HaveQuestWeapon() const = 0;
    /// The one in his hand is lent, and nobody sells it.
    virtual bool IsQuestWeaponEquiped() const = 0;

    virtual void EquipVehicleWeapon(const std::string& nameWeapon, const std::vector<Object*>& muzzles,
                                    int slotNumber) = 0;
    virtual void UnequipVehicleWeapon() = 0;

    // "Item/SmallMedkit" and the like.
    virtual int GetUsableItemCount(const std::string& itemName) const = 0;
    /// Whether there was one, and he lets them be used by themselves.
    virtual bool TryToUseUsable(const std::string& usableId) = 0;
    /// One more, which is used at once.
    virtual void UseExtraUsable(const std::string& usableId) = 0;
};

}  // namespace Vontra::Zan::Mission::Inventory

namespace Vontra {
using namespace Zan::Mission::Inventory;
}
