#include "market/itemdetails/IItemDetailsUIController.h"
#include "market/itemdetails/ItemDetailsPanel.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

class VehicleItemDetailsPanel final : public ItemDetailsPanel {
    COMPONENT()
    Inject<IItemDetailsUIController> controller;
    Ref<Button> PART(orderButton);
    Ref<Button> PART(equipButton);
    Ref<Button> PART(unEquipButton);

    bool isOnItsWay = false;

    bool IsFor(const ShopItemInfo& item) const override { return dynamic_cast<const VehicleInfo*>(&item); }
    void Repaint(const ShopItemState& state, const Quest* forQuest) override {
        const bool isEquipped = shopItems->IsEquipped(*state.Item, forQuest);
        orderButton->Owner().SetActive(state.IsBought);
        isOnItsWay = controller->IsOnItsWay(As<VehicleInfo>(state));
        orderButton->SetInteractable(controller->IsCanOrder() && !isOnItsWay);
        FindComponent<Text>(orderButton->Owner())->SetText(Translate(isOnItsWay ? "ON ITS WAY" : "ORDER"));
        equipButton->Owner().SetActive(state.IsBought && !isEquipped);
        equipButton->SetInteractable(controller->IsCanEquipVehicle(As<VehicleInfo>(state), forQuest));
        unEquipButton->Owner().SetActive(state.IsBought && isEquipped);
    }
    /// He has pressed it just now: one more press shouldn't take the vehicle out of the garage.
    Button* UrgentButton() const override { return isOnItsWay ? orderButton.Get() : nullptr; }
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
