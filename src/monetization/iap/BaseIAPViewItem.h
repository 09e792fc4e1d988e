#pragma once

#include <string>

#include "engine/objects/ObjectReader.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "monetization/iap/ManagedIAPInfo.h"

namespace Vontra::Zan::Global::IAP {

/// What is seen of every pack on sale.
class BaseIAPViewItem : public Component {
    Ref<Object> PART(bestPricePanel);
    Ref<Text> PART(percentPanel);
    Ref<Text> PART(nameText);
    Ref<Text> PART(priceText);

public:
    void TakeFocus() { GetButton().TakeFocus(); }

protected:
    void RepaintOffer(const ManagedIAPInfo& info, const std::string& name, Action<void()> buy) {
        bestPricePanel->SetActive(info.IsRecommend());
        percentPanel->Owner().SetActive(info.ProfitPercent() > 0);
        percentPanel->SetText(std::to_string(info.ProfitPercent()) + "%");
        nameText->SetText(name);
        priceText->SetText(info.Price);
        priceText->SetIcon(info.PriceIcon());
        GetButton().clicked.ListenAnew(*this, std::move(buy));
    }

private:
    Button& GetButton() { return *FindComponent<Button>(Owner()); }
};

}  // namespace Vontra::Zan::Global::IAP
