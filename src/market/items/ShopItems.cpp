#include <algorithm>

#include "combat/weapon/WeaponInfo.h"
#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "core/Manager.h"
#include "market/items/IShopItems.h"
#include "market/mascots/IMascotManager.h"
#include "market/mascots/MascotInfo.h"
#include "market/mechanics/IMechanicsManager.h"
#include "player/slots/ISlotsManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/Quest.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/CurrencyInfo.h"
#include "services/items/ItemInfo.h"
#include "services/stats/IStatsManager.h"
#include "services/stats/StatSkillInfo.h"
#include "services/storage/IStorageManager.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Global::Market {

bool IsWantedForQuest(const ShopItemInfo& item, const Quest* quest) {
    if (!quest) return false;
    return (quest->IsWeaponQuest() && dynamic_cast<const WeaponInfo*>(&item)) ||
           (quest->IsVehicleQuest() && dynamic_cast<const VehicleInfo*>(&item));
}

class ShopItems final : public Component, public virtual IShopItems {
    COMPONENT()

    Inject<IDatabaseManager> databaseManager;
    Inject<IMarketDiscountsManager> marketDiscountsManager;
    Inject<IMascotManager> mascotManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IStatsManager> statsManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IWeaponModsManager> weaponModsManager;
    InjectMission<IQuestManager> questManager;

    ShopItemState GetState(const ShopItemInfo& item) const override {
        ShopItemState state{.Item = &item, .Mascot = mascotManager->GetMascotInfo(item.mascotOwner)};
        if (state.Mascot && !state.Mascot->mechanicName.empty()) {
            state.MascotLevel = mechanicsManager->GetMechanicLevel(state.Mascot->mechanicName);
        }
        state.IsBought = storageManager->IsItemBought(item.GetName());
        state.Discount = marketDiscountsManager->IsHaveDiscount(item);
        state.Price = state.Discount ? state.Discount->PriceOf(item.currencyPrice) : item.currencyPrice;
        return state;
    }
    bool IsEquipped(const ShopItemInfo& item, const Quest* forQuest) const override {
        if (!item.IsCanEquip()) return false;
        if (IsWantedForQuest(item, forQuest)) return questManager && questManager->IsEquippedItemForQuest(item);
        return slotsManager->IsItemEquipped(item.GetName());
    }

    // -- Skills

    const StatSkillInfo* FindSkill(const std::string& name) const {
        return name.empty() ? nullptr : &databaseManager->GetInfo<StatSkillInfo>(name);
    }
    SkillLevels FindLevelsForSkillInfo(const StatSkillInfo& skill) const override {
        const StatSkillInfo* first = &skill;
        while (const StatSkillInfo* const previous = FindSkill(first->prevLevelStat)) first = previous;
        SkillLevels levels;
        for (const StatSkillInfo* each = first; each; each = FindSkill(each->nextLevelStat)) {
            ++levels.MaxLevel;
            if (each == &skill) levels.Level = levels.MaxLevel;
        }
        return levels;
    }
    const StatSkillInfo& GetMaxAvailableStatSkill(const StatSkillInfo& skill) const override {
        const StatSkillInfo* reached = &skill;
        while (storageManager->IsItemBought(reached->GetName())) {
            const StatSkillInfo* const next = FindSkill(reached->nextLevelStat);
            if (!next || !GetState(*next).IsUnlocked()) break;
            reached = next;
        }
        return *reached;
    }

    // -- How much he can hold

    int GetMaxCount(const ItemInfo& item) const override {
        return item.maxCount + TruncateToInt(statsManager->GetOptionalStatValue(item.maxCountStat));
    }
    int GetMaxAmmo(const RangeWeaponInfo& weapon) const override {
        const float more = statsManager->GetOptionalStatValue(weapon.maxAmmoStat);
        return RoundToInt((more + 1) * static_cast<float>(weapon.maxAmmo));
    }
    std::string GetAttackModification(const WeaponInfo& weapon) const override {
        if (weapon.WeaponLevels().empty()) return {};
        const auto& upgrades = weapon.WeaponLevels().back().upgrades;
        const auto found = std::ranges::find_if(upgrades, [this](const WeaponLevelUpgrade& upgrade) {
            return weaponModsManager->IsAttackModificationMode(upgrade.upgradeType);
        });
        return found == upgrades.end() ? std::string() : found->upgradeType;
    }

    std::string GetCurrencyIcon(const std::string& currencyName) const override {
        return databaseManager->GetInfo<CurrencyInfo>(currencyName).icon;
    }
};

}  // namespace Vontra::Zan::Global::Market
