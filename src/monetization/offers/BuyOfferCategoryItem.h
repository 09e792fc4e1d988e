#pragma once

#include "core/numbers/FormatNumber.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "monetization/offers/BuyOfferViewInfo.h"

namespace Vontra::Zan::Global::BuyOffer {

/// How much of one kind an offer brings.
class BuyOfferCategoryItem final : public Component {
    COMPONENT()
    Ref<Image> PART(itemImage);
    Ref<Text> PART(itemCount);

public:
    void SetUp(const RewardCategoryInfo& category) {
        const bool isCurrency = category.RewardType == RewardType::Money || category.RewardType == RewardType::Gems;
        itemImage->SetDrawing(category.Icon);
        itemImage->Owner().SetActive(!category.Icon.empty());
        itemCount->SetText(isCurrency ? FormatPrice(category.Count) : "x" + std::to_string(category.Count));
    }
};

}  // namespace Vontra::Zan::Global::BuyOffer
