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

    bool IsFor(const ShopItemInfo& item) const override { return dynamic_cast<const VehicleInfo*>(&item); }
    void Repaint(const ShopItemState& state, const Quest* forQuest) override {
        const bool isEquipped = shopItems->IsEquipped(*state.Item, forQuest);
        orderButton->Owner().SetActive(state.IsBought);
        orderButton->SetInteractable(controller->IsCanOrder());
        equipButton->Owner().SetActive(state.IsBought && !isEquipped);
        equipButton->SetInteractable(controller->IsCanEquipVehicle(As<VehicleInfo>(state), forQuest));
        unEquipButton->Owner().SetActive(state.IsBought && isEquipped);
    }
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
