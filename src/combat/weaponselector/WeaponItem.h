#pragma once

#include "combat/weaponselector/IWeaponSelectorView.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"

namespace Vontra::Zan::Mission::WeaponSelector {

/// One place of the wheel.
class WeaponItem final : public Component {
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
    Ref<Image> PART(icon);
    Ref<Text> PART(ammoText);
    Ref<Object> PART(change);  // the ways to the next and the one before
};

}  // namespace Vontra::Zan::Mission::WeaponSelector
