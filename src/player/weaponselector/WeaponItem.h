#pragma once

#include "core/Manager.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"
#include "player/weaponselector/IWeaponSelectorUIController.h"
#include "player/weaponselector/IWeaponSelectorView.h"

namespace Vontra::Zan::Mission::WeaponSelector {

/// One place of the wheel.
class WeaponItem final : public Component, public virtual IBean {
    COMPONENT()
public:
    void Paint(const WeaponSelectorViewInfo& info, bool canChange) {
        FindComponent<Button>(Owner())->SetInteractable(info.IsSelected || (canChange && info.HaveWeapon));
        FindComponent<Panel>(Owner())->SetChosen(info.IsSelected);
        icon->Owner().SetActive(info.HaveWeapon);
        icon->SetDrawing(info.WeaponStuff.Sprite);
        const PlayerWeaponAmmo& ammo = info.WeaponStuff.Ammo;
        ammoText->SetText(ammo.HasAmmo ? std::to_string(ammo.CartridgeAmmo) + "/" + std::to_string(ammo.TotalAmmo)
                                       : "");
        change->SetActive(canChange && info.HaveAnotherWeaponForSlot);
    }

private:
    void HANDLER(ItemClick)() { controller->WeaponClick(Owner().SiblingIndex()); }
    void HANDLER(NextClicked)() { controller->WeaponChangeClick(true); }
    void HANDLER(PreviousClicked)() { controller->WeaponChangeClick(false); }

    Inject<IWeaponSelectorUIController> controller;

    Ref<Image> PART(icon);
    Ref<Text> PART(ammoText);
    Ref<Object> PART(change);  // the ways to the next and the one before
};

}  // namespace Vontra::Zan::Mission::WeaponSelector
