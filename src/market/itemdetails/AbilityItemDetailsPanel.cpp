#include "market/itemdetails/ItemDetailsPanel.h"
#include "movement/ability/AbilityInfo.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

class AbilityItemDetailsPanel final : public ItemDetailsPanel {
    COMPONENT()
    Ref<Text> PART(descriptionText);
    Ref<Object> PART(equipAbilityButton);
    Ref<Object> PART(unEquipAbilityButton);

    bool IsFor(const ShopItemInfo& item) const override { return dynamic_cast<const AbilityInfo*>(&item); }
    void Repaint(const ShopItemState& state, const Quest* forQuest) override {
        const bool isEquipped = shopItems->IsEquipped(*state.Item, forQuest);
        descriptionText->SetText(Translate(state.Item->descriptionKey));
        equipAbilityButton->SetActive(state.IsBought && !isEquipped);
        unEquipAbilityButton->SetActive(state.IsBought && isEquipped);
    }
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
