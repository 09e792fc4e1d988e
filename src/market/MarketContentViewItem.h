#pragma once

#include "core/Manager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "market/IMarketContents.h"
#include "market/discounts/DiscountBadge.h"
#include "services/localization/ILocalizationManager.h"
#include "services/tutorial/BaseTutorialAgent.h"

namespace Vontra::Zan::Global::Market {

/// What hints may point at.
struct GoodForHints {
    std::string FIELD(item, "", "Weapon, Clothes, Vehicle, Item, AbilityName");
    std::string FIELD(agentKey, "", "TutorialUIElements");
};

/// A card of the market.
class MarketContentViewItem final : public Component {
    COMPONENT()
    Inject<ILocalizationManager> localizationManager;

    Ref<Text> PART(nameText);
    Ref<Image> PART(smallIconImage);
    Ref<Image> PART(smallIconBackground);
    Ref<Image> PART(iconImage);
    Ref<Text> PART(mechanicLevelText);
    Ref<Object> PART(pricePanel);
    Ref<Text> PART(priceText);
    Ref<Object> PART(discountPricePanel);
    Ref<Text> PART(discountPriceText);
    Ref<DiscountBadge> PART(discountPanel);
    Ref<Object> PART(upgradePanel);
    Ref<Bar> PART(upgradeSlider);
    Ref<Image> PART(upgradeTopImage);
    Ref<Object> PART(equippedImage);
    Ref<Text> PART(countText);

    Ref<BaseTutorialAgent> FIELD(tutorialAgent);
    std::vector<GoodForHints> FIELD(goodsForHints);

    std::string shownName;

    void RepaintPrice(const MarketContentInfo& info);

public:
    void Repaint(const MarketContentInfo& info);
    const std::string& GetCurrentInfoName() const { return shownName; }
    void OnClick(Action<void()> action) {
        FindComponent<Button>(Owner())->clicked.ListenAnew(*this, std::move(action));
    }
};

}  // namespace Vontra::Zan::Global::Market
