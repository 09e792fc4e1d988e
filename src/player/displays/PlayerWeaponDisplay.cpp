#include "player/displays/PlayerWeaponDisplay.h"

#include "combat/weapon/IWeapon.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Player {

namespace {

// Of a clip
constexpr float LowAmmoCartridgePercent = 0.5f, CriticalAmmoCartridgePercent = 0.2f;
// Of the text's size, and per second
constexpr float LowSwelling = 0.15f, CriticalSwelling = 0.3f, SwellingLoss = 1;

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
    const bool isCritical = left <= clip * CriticalAmmoCartridgePercent, isLow = left <= clip * LowAmmoCartridgePercent;
    ammoText->SetColor(isCritical ? criticalAmmoColor : isLow ? lowAmmoColor : normalAmmoColor);
    if (isLow) swelling = isCritical ? CriticalSwelling : LowSwelling;
}

void PlayerWeaponDisplay::OnFrame() {
    if (swelling <= 0) return;
    swelling = Max(0, swelling - SwellingLoss * GetTime().Delta());
    ammoText->Pose().SetLocalScale(Vec3::One() * (1 + swelling));
}

}  // namespace Vontra::Zan::Mission::Player
