#include "combat/weapon/IWeapon.h"
#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Handler.h"
#include "engine/ui/graphics/Text.h"
#include "market/discounts/IMarketDiscountsManager.h"
#include "player/inventory/IInventoryManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/storage/IStorageManager.h"
#include "ui/hud/ICommonGameUIController.h"

namespace Vontra::Zan::Mission::Hud {

using Zan::Global::Storage::IStorageManager;
using Zan::Global::Storage::StorageChangeCountEvent;
using Zan::Global::Storage::StorageEventParametrs;

/// The way to the market. It asks for attention when the player can afford something, or has nothing left to shoot, and
/// counts what is cheaper today.
class ShopButton final : public Component, public virtual IBean, public virtual IPostResolved {
    COMPONENT()

    Inject<IStorageManager> storageManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IMarketDiscountsManager> marketDiscountsManager;
    Inject<ICanvasManager> canvasManager;
    Inject<ICommonGameUIController> controller;

    std::string FIELD(type, "", "Currency");  ///< of which he needs that much:
    int FIELD(amount, 5000);
    float FIELD(animationTime, 10, "s");
    Ref<Text> PART(shopDiscount);

    bool isEnoughCurrency = false;
    float timeFromStartAnimation = 0;  // s

    void PostResolved() override {
        isEnoughCurrency = storageManager->GetItemCount(type) >= amount;
        ShowDiscounts(marketDiscountsManager->GetUniqueDiscountsCount());
        storageManager->AddListener<StorageChangeCountEvent>(On<&ShopButton::OnCountChange>(this));
        marketDiscountsManager->AddListener<MarketDiscountsCountChanged>(On<&ShopButton::OnDiscounts>(this));
    }
    void OnCountChange(const StorageEventParametrs& parameters) {
        if (parameters.ItemId != type) return;
        const bool isEnough = parameters.NewValue >= amount;
        if (isEnough && !isEnoughCurrency) timeFromStartAnimation = 0;
        isEnoughCurrency = isEnough;
    }
    void OnDiscounts() { ShowDiscounts(marketDiscountsManager->GetUniqueDiscountsCount()); }
    void ShowDiscounts(int count) {
        shopDiscount->Owner().SetActive(count > 0);
        shopDiscount->SetText(std::to_string(count));
    }

    void OnFrame() override {
        timeFromStartAnimation += GetTime().Delta();
        const bool isRich = isEnoughCurrency && timeFromStartAnimation < animationTime;
        FindComponent<Animator>(Owner())->SetBool("NeedAtention", isRich || IsOutOfAmmo());
    }
    bool IsOutOfAmmo() const {
        const IWeapon* const weapon = inventoryManager->GetCurrentWeapon();
        return weapon && weapon->Values().weaponType != WeaponType::Melee && inventoryManager->GetTotalAmmo() == 0 &&
               inventoryManager->GetLoadedAmmo() == 0;
    }

    void HANDLER(ShopClicked)() {
        IsOutOfAmmo() ? controller->OpenShopOnEquippedWeapon() : canvasManager->OpenGlobalView(GlobalView::Shop);
        ShowDiscounts(0);
    }
};

}  // namespace Vontra::Zan::Mission::Hud
