#pragma once

#include <optional>
#include <string>

#include "core/container/Bean.h"
#include "market/discounts/IMarketDiscountsManager.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra::Zan::Common::Items {
struct ItemInfo;
}
namespace Vontra::Zan::Common::Stats {
struct StatSkillInfo;
}
namespace Vontra::Zan::Common::Weapon {
struct RangeWeaponInfo;
struct WeaponInfo;
}  // namespace Vontra::Zan::Common::Weapon
namespace Vontra::Zan::Global::Mascots {
struct MascotInfo;
}
namespace Vontra::Zan::Mission::QuestManager {
class Quest;
}

namespace Vontra::Zan::Global::Market {

/// What something costs the player now, and whether he may have it.
struct ShopItemState {
    const ShopItemInfo* Item = nullptr;
    const Mascots::MascotInfo* Mascot = nullptr;  ///< who sells it; null: nobody
    int MascotLevel = 0;                          ///< of the seller's mechanic; 0: it is closed
    bool IsBought = false;                        ///< of what is used up: there is some left
    std::optional<Market::Discount> Discount;
    int Price = 0;  ///< that he would pay

    int Tier() const { return Item->mascotOwnerMechanicLevelRequired; }
    bool IsUnlocked() const { return MascotLevel >= Tier(); }
    bool IsForSale() const { return !IsBought || Item->IsCanBuyMultipleTimes(); }
};

/// One level of a skill among all that it has.
struct SkillLevels {
    int Level = 0;  ///< from 1 on
    int MaxLevel = 0;
};

/// What every screen that shows an item works out of it.
class IShopItems : public virtual IBean {
public:
    virtual ShopItemState GetState(const ShopItemInfo& item) const = 0;
    /// Worn, in his hand, or in a garage; with a quest that wants such a thing: chosen for that.
    virtual bool IsEquipped(const ShopItemInfo& item, const Mission::QuestManager::Quest* forQuest) const = 0;

    virtual SkillLevels FindLevelsForSkillInfo(const Common::Stats::StatSkillInfo& skill) const = 0;
    /// The first level that he can still learn; the highest that he has where the next one is missing or locked.
    virtual const Common::Stats::StatSkillInfo& GetMaxAvailableStatSkill(
        const Common::Stats::StatSkillInfo& skill) const = 0;

    virtual int GetMaxCount(const Common::Items::ItemInfo& item) const = 0;           ///< that he can hold
    virtual int GetMaxAmmo(const Common::Weapon::RangeWeaponInfo& weapon) const = 0;  ///< that he can hold
    /// That the weapon's last level brings: another way to hit. Empty: none.
    virtual std::string GetAttackModification(const Common::Weapon::WeaponInfo& weapon) const = 0;

    virtual std::string GetCurrencyIcon(const std::string& currencyName) const = 0;
};

/// Whether he looks for that kind of thing on account of that quest.
bool IsWantedForQuest(const ShopItemInfo& item, const Mission::QuestManager::Quest* quest);

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
