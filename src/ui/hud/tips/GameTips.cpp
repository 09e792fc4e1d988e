#include "ui/hud/tips/GameTips.h"

#include "combat/weapon/IWeapon.h"

namespace Vontra::Zan::Mission::Hud {

void GameTips::PostResolved() {
    tips = ComponentsBelow<BaseTip>(Owner(), Inactive::Included);
    for (BaseTip* tip : tips) tip->Init(preferenceManager->LoadValue(tip->GetTipName(), true));
    isFirstCriticalPercent = preferenceManager->LoadValue(TipType::Heal, true);
    isFirstSkillPoint = preferenceManager->LoadValue(TipType::FirstLevelUP, true);
    playerManager->AddListener<PlayerDieEvent>(On<&GameTips::CloseAllTips>(this));
    if (!preferenceManager->LoadValue(TipType::ZeroAmmo, true)) return;
    inventoryManager->AddListener<ChangeCurrentWeaponEvent>(On<&GameTips::OnWeaponChange>(this));
    inventoryManager->AddListener<ChangeAmmoCountEvent>(On<&GameTips::OnAmmoChange>(this));
}

void GameTips::ActivateTip(const char* type) {
    if (!preferenceManager->LoadValue(type, true)) return;
    preferenceManager->SaveValue(type, false);
    for (BaseTip* tip : tips) {
        if (tip->GetTipName() == type) return tip->ActivateAnimationElement();
    }
}

void GameTips::CloseTip(const char* type) {
    for (BaseTip* tip : tips) {
        if (tip->GetTipName() == type) tip->CloseTip();
    }
}

void GameTips::CloseAllTips() {
    for (BaseTip* tip : tips) tip->CloseTip();
}

void GameTips::OnFrame() {
    TellHowToHeal();
    TellHowToLearn();
}

void GameTips::TellHowToHeal() {
    if (!isFirstCriticalPercent) return;
    const float max = playerManager->GetPlayerMaxHP(), percent = playerManager->GetPlayerHP() * 100 / max;
    if (max <= 0 || percent > hpPercentForShowHealTip || !playerManager->IsAlive()) return;
    isFirstCriticalPercent = false;
    ActivateTip(TipType::Heal);
}

/// Not before there is something to choose from.
void GameTips::TellHowToLearn() {
    if (!isFirstSkillPoint || storageManager->SkillPoints() == 0 || tutorialManager->IsTutorialActive()) return;
    if (mechanicsManager->GetMechanicLevel(mechanicOfSkills) == 0) return;
    isFirstSkillPoint = false;
    ActivateTip(TipType::FirstLevelUP);
}

void GameTips::OnWeaponChange(const InventoryEventParametrs& parameters) {
    const IWeapon* const weapon = parameters.WeaponParametrs.NewCurrentWeapon;
    const bool isGun = weapon && weapon->Values().weaponType != WeaponType::Melee;
    isGun ? OnAmmoChange(parameters) : CloseTip(TipType::ZeroAmmo);
}

void GameTips::OnAmmoChange(const InventoryEventParametrs& parameters) {
    const auto& ammo = parameters.AmmoParametrs;
    if (ammo.TotalAmmoCount != 0 || ammo.CurrentAmmoCount != 0) return CloseTip(TipType::ZeroAmmo);
    if (!tutorialManager->IsTutorialActive()) ActivateTip(TipType::ZeroAmmo);
}

}  // namespace Vontra::Zan::Mission::Hud
