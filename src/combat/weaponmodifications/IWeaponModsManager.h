#pragma once

#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"

namespace Vontra::Zan::Common::Weapon {
struct WeaponInfo;
}
namespace Vontra::Zan::Mission::Inventory {
class ResultingWeapon;
}

namespace Vontra::Zan::Common::WeaponModifications {

struct ModsEvent : BaseEvent {};
struct ModsChangedEvent : ModsEvent {};
struct ModsEventParametrs {
    std::string ModedObjectName;  ///< the weapon with the new level
};

/// The levels of the player's weapons: -1 for a new one, up to 9.
class IWeaponModsManager : public virtual IBean, public virtual IEventController<ModsEvent, ModsEventParametrs> {
public:

    /// Makes it as good as its level, or as that one.
    virtual void GetModedVersion(Mission::Inventory::ResultingWeapon& source) = 0;
    virtual void GetModedVersion(int level, Mission::Inventory::ResultingWeapon& source) const = 0;

    virtual void UpgradeWeapon(const std::string& key) = 0;
    virtual int GetWeaponLevel(const std::string& key) = 0;
    /// What the levels so far have made of one value.
    virtual float GetModedValueForWeapon(const Weapon::WeaponInfo& weaponInfo, const std::string& modName,
                                         float startValue) = 0;

    // Empty for a modification that isn't described.
    virtual std::string GetModeDescriptionKey(const std::string& modeType) const = 0;
    virtual std::string GetModeIcon(const std::string& modeType, bool forActive) const = 0;
    virtual std::string GetDefaultModeIcon() const = 0;
    virtual bool IsAttackModificationMode(const std::string& modeType) const = 0;
};

}  // namespace Vontra::Zan::Common::WeaponModifications

namespace Vontra {
using namespace Zan::Common::WeaponModifications;
}
