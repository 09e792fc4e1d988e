#include "market/itemdetails/ItemDetailsPanel.h"
#include "services/items/ItemInfo.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

class ConsumableItemDetailsPanel final : public ItemDetailsPanel {
    COMPONENT()
    Inject<Storage::IStorageManager> storageManager;
    Ref<Text> PART(descrptionText);
    Ref<Text> PART(countText);

    bool IsFor(const ShopItemInfo& item) const override { return dynamic_cast<const ItemInfo*>(&item); }
    void Repaint(const ShopItemState& state, const Quest*) override {
        const int count = storageManager->GetItemCount(state.Item->GetName());
        const int maxCount = shopItems->GetMaxCount(As<ItemInfo>(state));
        buyButton->SetInteractable(count < maxCount);
        descrptionText->SetText(Translate(state.Item->descriptionKey));
        countText->SetText(std::to_string(count) + "/" + std::to_string(maxCount));
    }
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
