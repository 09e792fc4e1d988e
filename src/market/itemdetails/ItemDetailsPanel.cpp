#include "market/itemdetails/ItemDetailsPanel.h"

#include "core/extensions/Formatted.h"
#include "core/numbers/FormatNumber.h"
#include "engine/objects/Search.h"
#include "market/items/ShowTier.h"
#include "market/mascots/MascotInfo.h"
#include "market/mechanics/MechanicInfo.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "services/stats/StatTypeInfo.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

void ItemDetailsPanel::PostResolved() {
    const auto act = [this](Button& button, ItemDetailsAction action) {
        button.clicked.Listen(*this, [this, action] { onAction(action); });
    };
    act(*buyButton, ItemDetailsAction::Buy);
    act(*buyPackButton, ItemDetailsAction::BuyPack);
    act(*upgradeMechanicButton, ItemDetailsAction::UpgradeMechanic);
}

void ItemDetailsPanel::Show(const ShopItemState& state, const Quest* forQuest) {
    Owner().SetActive(true);
    mainIconImage->SetDrawing(state.Item->icon);
    ShowTier(*mechanicLevelText, state.Tier(), state.IsUnlocked());
    eqiuppedMark->SetActive(shopItems->IsEquipped(*state.Item, forQuest));
    ShowOffer(state);
    Repaint(state, forQuest);
}

void ItemDetailsPanel::ShowOffer(const ShopItemState& state) {
    discountPanel->Show(state.Discount);
    buyButton->Owner().SetActive(state.IsForSale() && state.IsUnlocked());
    priceText->SetText(FormatPrice(state.Price));
    priceText->SetIcon(shopItems->GetCurrencyIcon(state.Item->currencyName));

    const bool isLocked = !state.IsBought && !state.IsUnlocked();
    upgradeMechanicButton->Owner().SetActive(isLocked);
    upgradeMechanicButton->SetInteractable(loadSceneManager->IsAnyMissionSceneLoaded());  // the way leads over its map
    if (isLocked) FindComponent<Text>(upgradeMechanicButton->Owner())->SetText(WhatOpensIt(state));

    const ManagedIAPInfo* const pack = state.IsBought ? nullptr : iapManager->HaveItemInPacks(state.Item->GetName());
    buyPackButton->Owner().SetActive(pack);
    if (pack) FindComponent<Text>(buyPackButton->Owner())->SetText(Translate(pack->NameKey()));
}

std::string ItemDetailsPanel::WhatOpensIt(const ShopItemState& state) const {
    const MechanicInfo* const mechanic =
        state.Mascot ? mechanicsManager->GetMechanicInfoByName(state.Mascot->mechanicName) : nullptr;
    return Formatted(Translate("UpgradeMechanicKey"),
                     {mechanic ? Translate(mechanic->titleKey) : std::string(), std::to_string(state.Tier())});
}

bool ItemDetailsPanel::CanDo(ItemDetailsAction action) const {
    bool canDo = false;
    ForEachComponent<Button>(Owner(), Inactive::Skipped, [&](Button& button) {
        canDo = canDo || (button.Owner().Name() == ToText(action) + "Button" && button.TakesInput());
    });
    return canDo;
}

void ItemDetailsPanel::TakeFocus() const {
    if (Button* const urgent = UrgentButton()) return urgent->TakeFocus();
    Button* last = nullptr;  // it stands at the foot
    ForEachComponent<Button>(Owner(), Inactive::Skipped, [&](Button& button) {
        if (button.TakesInput()) last = &button;
    });
    if (last) last->TakeFocus();
}

std::optional<HolderStatInfo> ItemDetailsPanel::DescribeStat(const std::string& statName) const {
    const auto* const stat = databaseManager->FindInfo<StatTypeInfo>(statName);
    if (!stat) return {};
    return HolderStatInfo{stat->icon, Translate(stat->titleKey), Translate(stat->descriptionKey)};
}

}  // namespace Vontra::Zan::Global::Market::ItemDetails
