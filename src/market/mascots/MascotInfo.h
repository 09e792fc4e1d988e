#pragma once

#include "engine/data/Enum.h"
#include "engine/math/Color.h"
#include "services/content/IInfo.h"
#include "services/items/MarketCategoryType.h"

namespace Vontra::Zan::Global::Mascots {

/// Secret ones wait to be found.
ENUM(MascotType, Simple = 0, Secret = 1)

/// What a seller says about one thing.
struct MascotUniqueComment {
    std::string FIELD(ItemName);
    std::vector<std::string> FIELD(Comments, {}, "Text");
};
/// A kind of things that he sells, and what he says about them.
struct MascotMarketCategory {
    Common::Items::MarketCategoryType FIELD(MarketCategoryType);
    std::vector<std::string> FIELD(Coments, {}, "Text");
    std::vector<MascotUniqueComment> FIELD(UniqueComment);
};

/// Someone who sells things.
struct MascotInfo final : IInfo {
    DECLARE_RECORD()
    std::string FIELD(nameKey, "", "Text");
    std::string FIELD(mascotIcon, "", "Drawing");
    std::string FIELD(mechanicName, "", "Mechanics");  ///< whose level he sells by; empty: none
    std::vector<MascotMarketCategory> FIELD(marketCategories);
    std::vector<std::string> FIELD(marketPreviewItemNamePerLevel, {}, "MarketPreviewItemInfoName");
    MascotType FIELD(mascotType);
    Color FIELD(mascotColor);
    int FIELD(orderPriority);  ///< his place among the others

    std::string GetIcon() const override { return mascotIcon; }
    /// What his shop looks like at that level of his mechanic.
    const std::string& GetMarketPreviewItemContainer(int level) const;
    std::vector<MarketCategoryType> GetMarketCategories() const;
    /// Something that he says about it, another thing each time; empty when he doesn't sell that kind.
    std::string GetItemComment(const std::string& itemName, MarketCategoryType category) const;

    std::string Complaint(const IDatabaseManager& others) const override;
};

}  // namespace Vontra::Zan::Global::Mascots

namespace Vontra {
using namespace Zan::Global::Mascots;
}
