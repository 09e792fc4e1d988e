#pragma once

#include "core/Manager.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "player/inventory/IInventoryManager.h"
#include "player/skins/ISkinManager.h"

namespace Vontra::Zan::Mission::Player {

/// The weapon in the player's hand, and what is left to shoot.
class PlayerWeaponDisplay final : public Component, public virtual IPostResolved {
    COMPONENT()
public:
    /// Others may show the choice of weapons in its place.
    void ToggleWeaponImage(bool status) {
        weaponImageStatus = status;
        Refresh();
    }

private:
    void PostResolved() override;
    void OnFrame() override;
    void Refresh();
    void OnWeaponChange(const InventoryEventParametrs& parameters);
    void OnAmmoChange(const InventoryEventParametrs& parameters);
    void ShowAmmo(int loaded, int reserve, int clipSize);

    Inject<IInventoryManager> inventoryManager;
    Inject<ISkinManager> skinManager;

    Ref<Image> PART(weaponImage);
    Ref<Image> PART(meleeWeaponImage);  // needs no room for its ammunition
    Ref<Text> PART(ammoText);
    Ref<Text> PART(reserveText);
    Color FIELD(normalAmmoColor, Color::Hex(0xf5f2ea));
    Color FIELD(lowAmmoColor, Color::Hex(0xffa22e));
    Color FIELD(criticalAmmoColor, Color::Hex(0xff4a45));

    bool weaponImageStatus = true;
    float swelling = 0;  // of the ammunition's text, when little is left
};

}  // namespace Vontra::Zan::Mission::Player
