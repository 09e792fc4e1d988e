#include "combat/weapon/WeaponInfo.h"
#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "combat/weaponmodifications/WeaponModTypes.h"
#include "core/numbers/FormatNumber.h"
#include "engine/ui/graphics/Bar.h"
#include "market/itemdetails/ItemDetailsPanel.h"
#include "market/itemdetails/ItemStatView.h"
#include "market/mascots/MascotNames.h"
#include "services/stats/StatTypeInfo.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

namespace {

/// A value of a weapon, the stat that improves it, and the modification that its levels bring.
struct WeaponStat {
    std::string stat;
    const char* modification;  // empty: none
    float value;
};

std::vector<WeaponStat> StatsOf(const WeaponInfo& weapon) {
    std::vector<WeaponStat> stats{{weapon.damageStat, WeaponModTypes::Damage, weapon.damage}};
    if (const auto* const gun = dynamic_cast<const RangeWeaponInfo*>(&weapon)) {
        stats.push_back({gun->fireRateStat, WeaponModTypes::FireRate, gun->fireRate});
        stats.push_back(
            {gun->cartridgeClipSizeStat, WeaponModTypes::ClipSize, static_cast<float>(gun->cartridgeClipSize)});
        stats.push_back({gun->reloadSpeedStat, WeaponModTypes::ReloadSpeed, gun->reloadSpeed});
        stats.push_back({gun->maxAmmoStat, "", static_cast<float>(gun->maxAmmo)});
    }
    return stats;
}

}  // namespace

class WeaponItemDetailsPanel final : public ItemDetailsPanel {
    COMPONENT()
    Inject<Storage::IStorageManager> storageManager;
    Inject<IWeaponModsManager> weaponModsManager;

    Ref<Rows> PART(statsPlace);
    Ref<Object> PART(equipButton);
    Ref<Object> PART(unEquipButton);
    Ref<Object> PART(ammo);
    Ref<Button> PART(buyAmmoButton);
    Ref<Text> PART(ammoClipText);  // what a purchase adds
    Ref<Text> PART(ammoPriceText);
    Ref<Text> PART(ammoCountText);
    Ref<Object> PART(upgradePanel);
    Ref<Bar> PART(upgradeSlider);
    Ref<Object> PART(upgradeButton);
    Ref<Text> PART(upgradePriceText);
    Ref<Button> PART(weaponModificatorButton);
    Ref<Image> PART(weaponModificatorImage);

    bool isNearlyEmpty = false;  // less than a clip is left
    std::string modification;    // that its last level brings; empty: none

    bool IsFor(const ShopItemInfo& item) const override { return dynamic_cast<const WeaponInfo*>(&item); }
    void Repaint(const ShopItemState& state, const Quest* forQuest) override {
        const auto& weapon = As<WeaponInfo>(state);
        const bool isEquipped = shopItems->IsEquipped(weapon, forQuest);
        if (weapon.mascotBeforeBuyOwner == MascotNames::OnlyForIAP) buyButton->Owner().SetActive(false);
        equipButton->SetActive(state.IsBought && !isEquipped);
        unEquipButton->SetActive(state.IsBought && isEquipped);
        ShowAmmo(weapon, state.IsBought);
        ShowLevel(weapon, state.IsBought);
        ShowStats<ItemStatSliderView>(*statsPlace, DescribeStats(weapon, state.IsBought));
    }

    void ShowAmmo(const WeaponInfo& weapon, bool isBought) {
        const auto* const gun = dynamic_cast<const RangeWeaponInfo*>(&weapon);
        ammo->SetActive(gun && isBought);
        if (!gun) return;
        const int count = storageManager->GetItemCount(gun->GetName());
        isNearlyEmpty = count < gun->cartridgeClipSize;
        buyAmmoButton->SetInteractable(count < shopItems->GetMaxAmmo(*gun));
        ammoCountText->SetText(std::to_string(count));
        ammoClipText->SetText("+" + std::to_string(gun->cartridgeClipSize));
        ammoPriceText->SetText(FormatPrice(gun->ammoPrice));
        ammoPriceText->SetIcon(shopItems->GetCurrencyIcon(gun->ammoCurrencyType));
    }

    Button* UrgentButton() const override {
        return ammo->IsActive() && isNearlyEmpty ? buyAmmoButton.Get() : nullptr;
    }

    void ShowLevel(const WeaponInfo& weapon, bool isBought) {
        const std::vector<WeaponLevel>& levels = weapon.WeaponLevels();
        const int count = static_cast<int>(levels.size());
        const int next = weaponModsManager->GetWeaponLevel(weapon.GetName()) + 1;
        upgradePanel->SetActive(isBought && count > 0);
        upgradeButton->SetActive(isBought && next < count);
        upgradeSlider->SetNotches(count);
        if (count > 0) upgradeSlider->SetShare(static_cast<float>(next) / static_cast<float>(count));
        if (next < count) {
            upgradePriceText->SetText(FormatPrice(weapon.PriceOfLevel(next)));
            upgradePriceText->SetIcon(shopItems->GetCurrencyIcon(levels[next].currencyName));
        }
        modification = shopItems->GetAttackModification(weapon);
        weaponModificatorButton->SetInteractable(!modification.empty());
        weaponModificatorImage->SetDrawing(modification.empty()
                                               ? weaponModsManager->GetDefaultModeIcon()
                                               : weaponModsManager->GetModeIcon(modification, next >= count));
    }
    void HANDLER(ModificatorClick)() {
        showDescription(Translate(weaponModsManager->GetModeDescriptionKey(modification)), {});
    }

    std::vector<HolderStatInfo> DescribeStats(const WeaponInfo& weapon, bool isBought) const {
        std::vector<HolderStatInfo> stats;
        for (const WeaponStat& each : StatsOf(weapon)) {
            std::optional<HolderStatInfo> info = DescribeStat(each.stat);
            if (!info) continue;
            info->MaxValue = databaseManager->GetInfo<StatTypeInfo>(each.stat).maxDisplayedValueForWeaponStat;
            info->CurrentValue = (statsManager->GetStatValue(each.stat) + 1) * each.value;
            if (isBought && *each.modification) AddLevels(weapon, each.modification, *info);
            if (std::string_view(each.modification) == WeaponModTypes::ReloadSpeed) info->TimeText = Translate("{0} s");
            stats.push_back(*std::move(info));
        }
        return stats;
    }
    /// What his upgrades have made of it, and what the next one would.
    void AddLevels(const WeaponInfo& weapon, const char* mode, HolderStatInfo& info) const {
        info.CurrentValue = weaponModsManager->GetModedValueForWeapon(weapon, mode, info.CurrentValue);
        const size_t next = weaponModsManager->GetWeaponLevel(weapon.GetName()) + 1;
        const auto& levels = weapon.WeaponLevels();
        const float more = next < levels.size() ? levels[next].IsHaveUpgradeWithType(mode).value_or(0) : 0;
        info.UpgradedValue = info.CurrentValue * (1 + more);
    }
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
