#include <algorithm>
#include <stdexcept>

#include "combat/weapon/WeaponInfo.h"
#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "player/inventory/IInventoryManager.h"
#include "player/slots/ISlotsManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/stats/IStatsManager.h"
#include "services/stats/IStatsUpgradeInfo.h"
#include "services/stats/StatTypeInfo.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Stats {

class StatsManager final : public Component, public virtual IStatsManager, public virtual IPostResolved {
    COMPONENT()

    Inject<IDatabaseManager> databaseManager;
    Inject<ISlotsManager> slotsManager;

    struct Stat {
        const StatTypeInfo* info;
        float sum;  // on the time axis of its curve
    };
    OrderedMap<std::string, Stat> stats;
    Ref<IInventoryManager> localInventoryManager;

    /// The storage equips what a new player has.
    const TypeList* PostResolveDependency() const override {
        return Dependencies<IStorageManager, IDatabaseManager, ISlotsManager>();
    }

    void PostResolved() override {
        for (const StatTypeInfo* info : databaseManager->GetAllInfoByType<StatTypeInfo>()) {
            stats.Add(info->GetName(), {info, info->GetMinArg()});
        }
        Recalculate();
        slotsManager->AddListener<SlotsEquipmentEvent>(On<&StatsManager::Recalculate>(this));
    }

    void SetInventoryManager(IInventoryManager& inventoryManager) override {
        localInventoryManager = &inventoryManager;
        inventoryManager.AddListener<ChangeCurrentWeaponEvent>(On<&StatsManager::Recalculate>(this));
        Recalculate();
    }

    void Recalculate() {
        for (auto& [name, stat] : stats) stat.sum = stat.info->GetMinArg();
        ForEachUpgrade({}, [this](const StatsUpgrade& upgrade) {
            if (Stat* const stat = stats.Find(upgrade.statName)) stat->sum += upgrade.modifier;
        });
        RaiseEvent<StatsRecalculateEvent>({});
    }
    /// Of all that counts, or would if he put that on.
    template <class Use>
    void ForEachUpgrade(const std::string& itemIdForPreview, Use use) const {
        for (const IInfo* item : slotsManager->GetAllEquippedItems(itemIdForPreview)) {
            const auto* const upgrades = dynamic_cast<const IStatsUpgradeInfo*>(item);
            if (upgrades && upgrades->IsConsiderStatsOnEquip()) std::ranges::for_each(upgrades->GetStatsUpgrade(), use);
        }
        const WeaponInfo* const weapon =
            localInventoryManager ? localInventoryManager->GetCurrentWeaponInfo() : nullptr;
        if (weapon) std::ranges::for_each(weapon->GetStatsUpgrade(), use);
    }

    float GetStatValue(const std::string& statType) const override { return GetStatValueWithAddModifier(statType, 0); }
    float GetStatValueWithAddModifier(const std::string& statType, float modifier) const override {
        const Stat& stat = Get(statType);
        return stat.info->valueCurve.Evaluate(stat.sum + modifier);
    }
    float GetStatModifiers(const std::string& statType, const std::string& itemIdForPreview) const override {
        float sum = Get(statType).info->GetMinArg();
        ForEachUpgrade(itemIdForPreview, [&](const StatsUpgrade& upgrade) {
            if (upgrade.statName == statType) sum += upgrade.modifier;
        });
        return sum;
    }
    float GetStatMaxValue(const std::string& statType) const override {
        const Stat* const stat = stats.Find(statType);
        return stat ? stat->info->GetMaxValue() : 0;
    }
    const Stat& Get(const std::string& statType) const {
        if (const Stat* const stat = stats.Find(statType)) return *stat;
        throw std::runtime_error("No such StatType: " + statType);
    }
};

}  // namespace Vontra::Zan::Global::Stats
