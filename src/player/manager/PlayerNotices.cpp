#include "core/Manager.h"
#include "market/IMarketView.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/items/ItemInfo.h"
#include "services/notifications/StandingNotice.h"
#include "services/storage/IStorageManager.h"
#include "vehicles/delivery/IVehicleDeliveryManager.h"

namespace Vontra::Zan::Mission::Player {

/// Tells the player where he gets what he lacks.
class PlayerNotices final : public Component, public virtual IPostResolved {
    COMPONENT()
    std::string FIELD(healthIcon, "", "Drawing");
    std::string FIELD(staminaIcon, "", "Drawing");

    Inject<IPlayerManager> playerManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IStorageManager> storageManager;
    Inject<IVehicleDeliveryManager> vehicleDeliveryManager;
    Inject<IItemDetailsView> itemDetailsView;
    Inject<IMarketView> marketView;

    StandingNotice health, stamina;

    void PostResolved() override {
        playerManager->AddListener<PlayerHPChangeEvent>(On<&PlayerNotices::CheckHealth>(this));
        playerManager->AddListener<PlayerDieEvent>(On<&PlayerNotices::CheckHealth>(this));
        playerManager->AddListener<PlayerStaminaChangeEvent>(On<&PlayerNotices::CheckStamina>(this));
    }
    void CheckHealth() {
        constexpr float Low = 0.33f;  // of the most there can be
        const float now = playerManager->GetPlayerHP();
        const bool isNeeded = playerManager->IsAlive() && now > 0 && now <= Low * playerManager->GetPlayerMaxHP() &&
                              inventoryManager->GetUsableItemCount(ItemNames::SmallMedkit) == 0;
        health.Toggle(isNeeded, {healthIcon, "LowHealthNotificationText", "BUY", 140},
                      [this] { itemDetailsView->Open(ItemNames::SmallMedkit); });
    }
    void CheckStamina() {
        constexpr float Low = 0.2f;
        const bool isNeeded = playerManager->GetPlayerStamina() <= Low * playerManager->GetPlayerMaxStamina() &&
                              vehicleDeliveryManager->IsCanOderVehicle() &&
                              !vehicleDeliveryManager->IsHaveVehiclesInDelivery() &&
                              storageManager->IsHaveAnyBoughtItemByCategory(MarketCategoryType::AllVehicles, 0);
        stamina.Toggle(isNeeded, {staminaIcon, "LowStaminaNotificationText", "ORDER", 100, true},
                       [this] { marketView->OpenForCategory(MarketCategoryType::AllVehicles); });
    }
};

}  // namespace Vontra::Zan::Mission::Player
