#pragma once

#include "engine/objects/ObjectReader.h"
#include "market/preview/IShopPreviewManager.h"

namespace Vontra::Zan::Global::Market {

/// For a category of either kind; one that isn't named is none that could be shown.
struct PreviewPosition {
    Common::Items::MarketCategoryType FIELD(MarketCategoryType, Common::Items::MarketCategoryType::Owned);
    Market::PreviewCategory FIELD(PreviewCategory, Market::PreviewCategory::Default);
    Ref<Object> FIELD(Point);
};

/// On the stage: where models stand, and from where they are seen.
class PreviewPoints final : public Component {
    DECLARE_COMPONENT()
public:
    std::vector<PreviewPosition> FIELD(ModelsPositions);
    std::vector<PreviewPosition> FIELD(CameraPositions);
};

}  // namespace Vontra::Zan::Global::Market
