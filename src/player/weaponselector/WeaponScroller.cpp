#include "core/Manager.h"
#include "engine/input/Pointer.h"
#include "engine/math/Scalar.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/events/PointerHandlers.h"
#include "engine/ui/graphics/Image.h"
#include "player/displays/PlayerWeaponDisplay.h"
#include "player/inventory/IInventoryManager.h"
#include "ui/hud/ICommonGameUIController.h"

namespace Vontra::Zan::Mission::WeaponSelector {

/// Lies on the weapon that the HUD shows. Who drags it aside moves a strip of all his weapons, and has the one in the
/// middle in his hand at once.
class WeaponScroller final : public Component, public virtual IBean, public DragHandler {
    COMPONENT()

    Inject<IInventoryManager> inventoryManager;
    Inject<Hud::ICommonGameUIController> commonGameUIController;

    Ref<RectTransform> PART(strip);          // its children are the pictures, an odd number of them
    float FIELD(step, 100, "canvas units");  ///< from one picture to the next

    std::vector<std::string> allSprites;
    int currentSpriteIndex = 0, switchCount = 0;
    bool isOpened = false;

    Player::PlayerWeaponDisplay* Display() const { return FindComponentAbove<Player::PlayerWeaponDisplay>(Owner()); }

    void OnDragBegun(Pointer&) override {
        if (!commonGameUIController->CanOpenWeaponSelectors()) return;
        allSprites.clear();
        for (const EquippedWeaponStuff& each : inventoryManager->GetAllEquippedWeaponsStuffs()) {
            allSprites.push_back(each.Sprite);
        }
        if (allSprites.empty()) return;
        isOpened = true;
        switchCount = 0;
        currentSpriteIndex = inventoryManager->GetCurrentWeaponIndex();
        Display()->ToggleWeaponImage(false);
        commonGameUIController->SetShootButtonState(false);
        strip->Owner().SetActive(true);
        ShowSprites();
    }
    void OnDrag(Pointer& pointer) override {
        if (!isOpened) return;
        const float way = (pointer.position.x - pointer.pressPosition.x) / strip->GetCanvas()->ScaleFactor();
        float scroll = way - step * static_cast<float>(switchCount);
        if (std::fabs(scroll) > step / 2) {
            Switch(scroll < 0);
            scroll = way - step * static_cast<float>(switchCount);
        }
        strip->SetAnchoredPosition({scroll, 0});
        FadeSprites(scroll / step);
    }
    void OnDragEnded(Pointer&) override { Close(); }
    void OnDisabled() override { Close(); }
    void Close() {
        if (!std::exchange(isOpened, false)) return;
        strip->Owner().SetActive(false);
        Display()->ToggleWeaponImage(true);
        commonGameUIController->SetShootButtonState(true);
    }

    void Switch(bool toNext) {
        switchCount += toNext ? -1 : 1;
        const int count = static_cast<int>(allSprites.size());
        currentSpriteIndex = (currentSpriteIndex + (toNext ? 1 : count - 1)) % count;
        commonGameUIController->ScrollableSelectorSwitch(toNext);
        ShowSprites();
    }
    void ShowSprites() {
        const std::vector<Object*>& images = strip->Owner().Children();
        const int count = static_cast<int>(allSprites.size()), middle = static_cast<int>(images.size()) / 2;
        for (const Object* const image : images) {
            const int index = currentSpriteIndex + image->SiblingIndex() - middle;
            FindComponent<Image>(*image)->SetDrawing(allSprites[(index % count + count) % count]);
        }
    }
    /// The farther from the middle, the fainter.
    void FadeSprites(float scroll) {
        const std::vector<Object*>& images = strip->Owner().Children();
        const auto middle = static_cast<float>(images.size() / 2);
        for (const Object* const image : images) {
            const float away = std::fabs(static_cast<float>(image->SiblingIndex()) - middle + scroll);
            FindComponent<Image>(*image)->SetAlpha(Clamp01(1 - away / middle));
        }
    }
};

}  // namespace Vontra::Zan::Mission::WeaponSelector
