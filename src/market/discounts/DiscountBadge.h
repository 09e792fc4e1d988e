#pragma once

#include <optional>

#include "core/Manager.h"
#include "engine/ui/graphics/Text.h"
#include "market/discounts/IMarketDiscountsManager.h"
#include "services/timer/UITimer.h"

namespace Vontra::Zan::Global::Market {

/// By how much something is cheaper, and for how long: it counts the time itself, also while the game stands still.
class DiscountBadge final : public Component {
    COMPONENT()
    Ref<Text> PART(discountPercentText);
    float left = 0;  // s

    void OnFrame() override {
        left -= GetTime().UnscaledDelta();
        FindComponent<UITimer>(Owner())->DrawTimer(left);
    }

public:
    /// Gone without a discount.
    void Show(const std::optional<Discount>& discount) {
        Owner().SetActive(discount.has_value());
        if (!discount) return;
        left = discount->durationTime;
        discountPercentText->SetText("-" + std::to_string(discount->Percent()) + "%");
        FindComponent<UITimer>(Owner())->DrawTimer(left);
    }
};

}  // namespace Vontra::Zan::Global::Market
