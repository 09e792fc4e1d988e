#include <algorithm>

#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "combat/weaponmodifications/WeaponModTypes.h"
#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "engine/math/Scalar.h"
#include "player/inventory/ResultingWeapon.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Common::WeaponModifications {

namespace {

constexpr int ChainShotCount = 3;
constexpr float ChainShotRange = 20;  // m
constexpr int RichochetCount = 3;
constexpr int ExplosiveBulletsChance = 100;  // %

constexpr const char* AttackModTypes[] = {WeaponModTypes::ChainShot, WeaponModTypes::ExplosiveBullets,
                                          WeaponModTypes::HeavyImpactBullets, WeaponModTypes::Richochet};

/// How a modification is shown.
struct ModeStuff {
    std::string FIELD(ModeType, "", "Mods");
    std::string FIELD(DescriptionKey, "", "Text");
    std::string FIELD(ActiveIcon, "", "Drawing");
    std::string FIELD(DisabledIcon, "", "Drawing");
};

int Raise(int value, float amount) { return RoundToInt(static_cast<double>((1 + amount) * static_cast<float>(value))); }

void ApplyCommon(const Weapon::WeaponLevelUpgrade& upgrade, WeaponValues& values) {
    const std::string& type = upgrade.upgradeType;
    if (type == WeaponModTypes::Damage) values.damage *= 1 + upgrade.amount;
    if (type == WeaponModTypes::CritChance) values.critChance = Raise(values.critChance, upgrade.amount);
    if (type == WeaponModTypes::CritRate) values.critRate *= 1 + upgrade.amount;
}

void ApplyRanged(const Weapon::WeaponLevelUpgrade& upgrade, RangeWeaponValues& values, AttackModifications& attacks) {
    const std::string& type = upgrade.upgradeType;
    if (type == WeaponModTypes::ClipSize) values.cartridgeClipSize = Raise(values.cartridgeClipSize, upgrade.amount);
    if (type == WeaponModTypes::FireRate) values.fireRate *= 1 + upgrade.amount;
    if (type == WeaponModTypes::ReloadSpeed) values.reloadSpeed *= 1 + upgrade.amount;
    if (type == WeaponModTypes::Stability) values.stability *= 1 + upgrade.amount;
    if (type == WeaponModTypes::ChainShot) {
        attacks.chainShotCount = ChainShotCount;
        attacks.chainShotRange = ChainShotRange;
    }
    if (type == WeaponModTypes::Richochet) attacks.ricochetCount = RichochetCount;
    const bool isExplosive = type == WeaponModTypes::ExplosiveBullets;
    if (!isExplosive && type != WeaponModTypes::HeavyImpactBullets) return;
    attacks.explosiveBulletChance = ExplosiveBulletsChance;
    attacks.explosiveBulletType = isExplosive ? ExplosionType::ExplosiveBullet : ExplosionType::HeavyImpactBullet;
}

/// `apply(upgrade)` for each upgrade up to that level, in their order.
template <class Apply>
void ForEachUpgrade(const std::vector<Weapon::WeaponLevel>& levels, int level, Apply apply) {
    for (int i = 0; i <= level && i < static_cast<int>(levels.size()); ++i) {
        for (const Weapon::WeaponLevelUpgrade& upgrade : levels[i].upgrades) apply(upgrade);
    }
}

}  // namespace

class WeaponModsManager final : public Component, public virtual IWeaponModsManager {
    COMPONENT()

    static constexpr const char* SaveKey = "WeaponLevel";
    static constexpr const char* SendedEvent = "SendedEvent";
    static constexpr const char* QuestForIgnoreAnalytic = "HomeLine/Begin4";
    static constexpr int HighestLevel = WeaponInfo::NumberOfLevels - 1;

    std::string FIELD(defaultModSprite, "", "Drawing");
    std::vector<ModeStuff> FIELD(modsStuffs);

    Inject<IPreferenceManager> preferenceManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IAnalyticsManager> analyticsManager;

    OrderedMap<std::string, int> instaledLevelsMap;
    InjectMission<IQuestManager> questManager;

    int GetWeaponLevel(const std::string& key) override {
        if (const int* const level = instaledLevelsMap.Find(key)) return *level;
        return instaledLevelsMap[key] = preferenceManager->LoadValue(key + SaveKey, -1);
    }
    void UpgradeWeapon(const std::string& key) override {
        const int level = GetWeaponLevel(key) + 1;
        if (level > HighestLevel) return;
        instaledLevelsMap[key] = level;
        preferenceManager->SaveValue(key + SaveKey, level);
        RaiseEvent<ModsChangedEvent>({key});
        if (level == HighestLevel) achievementManager->SendEvent(AchievementType::UpgradeWeapon, 1);
        CountUpgrade(level);
    }
    void CountUpgrade(int level) {
        if (questManager && questManager->IsCurrentQuest(QuestForIgnoreAnalytic)) return;  // it makes everybody do this
        CountOnce(AnalyticsEventType::OneUpgradeWeapon);
        if (level == HighestLevel) CountOnce(AnalyticsEventType::FullUpgradeWeapon);
    }
    void CountOnce(AnalyticsEventType type) {
        const std::string key = ToText(type) + SendedEvent;
        if (preferenceManager->LoadValue(key, false)) return;
        analyticsManager->SendEvent(type);
        preferenceManager->SaveValue(key, true);
    }

    void GetModedVersion(Mission::Inventory::ResultingWeapon& source) override {
        GetModedVersion(GetWeaponLevel(source.GetName()), source);
    }
    void GetModedVersion(int level, Mission::Inventory::ResultingWeapon& source) const override {
        const std::vector<Weapon::WeaponLevel>& levels = source.Info().WeaponLevels();
        if (level >= static_cast<int>(levels.size())) return;
        ForEachUpgrade(levels, level, [&](const auto& upgrade) { ApplyCommon(upgrade, source.values); });
        if (auto* const ranged = dynamic_cast<Mission::Inventory::RangedResultingWeapon*>(&source)) {
            ForEachUpgrade(levels, level,
                           [&](const auto& upgrade) { ApplyRanged(upgrade, ranged->range, ranged->modifications); });
        }
    }

    float GetModedValueForWeapon(const WeaponInfo& weaponInfo, const std::string& modName, float startValue) override {
        float value = startValue;
        ForEachUpgrade(weaponInfo.WeaponLevels(), GetWeaponLevel(weaponInfo.GetName()), [&](const auto& upgrade) {
            if (upgrade.upgradeType != modName) return;
            if (modName == WeaponModTypes::ChainShot) {
                value = ChainShotCount;
            } else if (modName == WeaponModTypes::Richochet) {
                value = RichochetCount;
            } else if (IsAttackModificationMode(modName)) {
                value = ExplosiveBulletsChance;
            } else {
                value *= 1 + upgrade.amount;
                const bool isWhole = modName == WeaponModTypes::ClipSize || modName == WeaponModTypes::CritChance;
                if (isWhole) value = static_cast<float>(RoundToInt(value));
            }
        });
        return value;
    }

    const ModeStuff* FindMode(const std::string& modeType) const {
        const auto found = std::ranges::find(modsStuffs, modeType, &ModeStuff::ModeType);
        return found != modsStuffs.end() ? &*found : nullptr;
    }
    std::string GetModeDescriptionKey(const std::string& modeType) const override {
        const ModeStuff* const mode = FindMode(modeType);
        return mode ? mode->DescriptionKey : "";
    }
    std::string GetModeIcon(const std::string& modeType, bool forActive) const override {
        const ModeStuff* const mode = FindMode(modeType);
        if (!mode) return {};
        return forActive ? mode->ActiveIcon : mode->DisabledIcon;
    }
    std::string GetDefaultModeIcon() const override { return defaultModSprite; }
    bool IsAttackModificationMode(const std::string& modeType) const override {
        return std::ranges::find(AttackModTypes, modeType) != std::end(AttackModTypes);
    }
};

}  // namespace Vontra::Zan::Common::WeaponModifications
