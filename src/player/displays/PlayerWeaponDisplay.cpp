#include "player/displays/PlayerWeaponDisplay.h"

#include "combat/weapon/IWeapon.h"

namespace Vontra::Zan::Mission::Player {

namespace {

constexpr float LowAmmoCartridgePercent = 0.5f,
                CriticalAmmoCartridgePercent = 0.2f;  // of a clip

}  // namespace

void PlayerWeaponDisplay::PostResolved() {
    Refresh();
    inventoryManager->AddListener<ChangeCurrentWeaponEvent>(On<&PlayerWeaponDisplay::OnWeaponChange>(this));
    inventoryManager->AddListener<ChangeAmmoCountEvent>(On<&PlayerWeaponDisplay::OnAmmoChange>(this));
    skinManager->AddListener<SkinEvent>(On<&PlayerWeaponDisplay::Refresh>(this));
}

void PlayerWeaponDisplay::Refresh() {
    const IWeapon* const weapon = inventoryManager->GetCurrentWeapon();
    const bool shoots = weapon && weapon->Values().weaponType != WeaponType::Melee;
    ammoText->Owner().SetActive(shoots);
    reserveText->Owner().SetActive(shoots);
    weaponImage->Owner().SetActive(shoots && weaponImageStatus);
    meleeWeaponImage->Owner().SetActive(!shoots && weaponImageStatus);
    if (!weapon) return;
    const std::string icon = inventoryManager->GetIconForEquippedWeapon(weapon->GetName());
    weaponImage->SetDrawing(icon);
    meleeWeaponImage->SetDrawing(icon);
}

void PlayerWeaponDisplay::OnWeaponChange(const InventoryEventParametrs& parameters) {
    Refresh();
    OnAmmoChange(parameters);
}

void PlayerWeaponDisplay::OnAmmoChange(const InventoryEventParametrs& parameters) {
    const auto& ammo = parameters.AmmoParametrs;
    ShowAmmo(ammo.CurrentAmmoCount, ammo.TotalAmmoCount, ammo.CartridgeClipSize);
}

void PlayerWeaponDisplay::ShowAmmo(int loaded, int reserve, int clipSize) {
    ammoText->SetText(std::to_string(loaded));
    reserveText->SetText(std::to_string(reserve));
    const auto left = static_cast<float>(loaded + reserve), clip = static_cast<float>(clipSize);
    ammoText->SetColor(left > clip * LowAmmoCartridgePercent        ? normalAmmoColor
                       : left > clip * CriticalAmmoCartridgePercent ? lowAmmoColor
                                                                    : criticalAmmoColor);
}

}  // namespace Vontra::Zan::Mission::Player
