#include "market/MarketContentViewItem.h"

#include <algorithm>

#include "core/numbers/FormatNumber.h"
#include "market/items/ShowTier.h"

namespace Vontra::Zan::Global::Market {

void MarketContentViewItem::Repaint(const MarketContentInfo& info) {
    shownName = info.Name;
    const auto good = std::ranges::find(goodsForHints, info.Name, &GoodForHints::item);
    tutorialAgent->SetAgentKey(good != goodsForHints.end() ? good->agentKey : "");
    nameText->SetText(localizationManager->Translate(info.NameKey));
    smallIconImage->SetDrawing(info.SmallIcon);
    smallIconBackground->SetColor(info.SmallIconBackColor);
    iconImage->SetDrawing(info.Icon);
    ShowTier(*mechanicLevelText, info.MechanicLevel, info.IsEnoughMechanicLevel);
    RepaintPrice(info);

    upgradePanel->SetActive(info.IsNeedExpBar);
    upgradeSlider->SetColor(info.ExpBarColor);
    upgradeSlider->SetNotches(info.MaxLevel);
    upgradeSlider->SetShare(static_cast<float>(info.CurrentLevel) / static_cast<float>(std::max(info.MaxLevel, 1)));
    upgradeTopImage->SetDrawing(info.UpgradeTopSprite);

    equippedImage->SetActive(info.IsEquipped && info.IsBought);
    countText->Owner().SetActive(info.MaxCount > 0);
    countText->SetText(std::to_string(info.Count) + "/" + std::to_string(info.MaxCount));
}

void MarketContentViewItem::RepaintPrice(const MarketContentInfo& info) {
    pricePanel->SetActive(!info.IsBought);
    priceText->SetText(FormatPrice(info.DicscountPrice));
    priceText->SetIcon(info.PriceCurrencyIcon);
    discountPricePanel->SetActive(info.Discount.has_value());
    discountPriceText->SetText(FormatPrice(info.Price));
    discountPanel->Show(info.Discount);
}

}  // namespace Vontra::Zan::Global::Market
