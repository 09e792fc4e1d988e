#pragma once

#include "core/numbers/FormatNumber.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Text.h"
#include "services/items/CurrencyPrice.h"

namespace Vontra::Zan::Global::Map {

/// A price among others, such as those of a chain of upgrades. See "Widgets/Price".
class CurrencyPriceViewItem final : public Component {
    DECLARE_COMPONENT()
    Ref<Text> PART(priceText);

public:
    void Repaint(const Buildings::CurrencyPrice& price) {
        priceText->SetText(FormatPrice(price.Price));
        priceText->SetIcon(price.CurrencyIcon);
    }
};

}  // namespace Vontra::Zan::Global::Map

namespace Vontra {
using namespace Zan::Global::Map;
}
