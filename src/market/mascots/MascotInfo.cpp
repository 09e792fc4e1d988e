#include "market/mascots/MascotInfo.h"

#include <algorithm>

#include "engine/math/SeededRandom.h"

namespace Vontra::Zan::Global::Mascots {

DEFINE_RECORD(MascotInfo)

namespace {

const std::string& Any(const std::vector<std::string>& comments) {
    static SeededRandom random(32);  // the same words in each run
    return comments.at(random.Range(0, static_cast<int>(comments.size())));
}

}  // namespace

const std::string& MascotInfo::GetMarketPreviewItemContainer(int level) const {
    const int last = static_cast<int>(marketPreviewItemNamePerLevel.size()) - 1;
    return marketPreviewItemNamePerLevel.at(std::max(std::min(level - 1, last), 0));
}

std::vector<MarketCategoryType> MascotInfo::GetMarketCategories() const {
    std::vector<MarketCategoryType> categories;
    for (const MascotMarketCategory& each : marketCategories) categories.push_back(each.MarketCategoryType);
    return categories;
}

std::string MascotInfo::GetItemComment(const std::string& itemName, MarketCategoryType category) const {
    const auto sold = std::ranges::find(marketCategories, category, &MascotMarketCategory::MarketCategoryType);
    if (sold == marketCategories.end()) return {};
    const auto own = std::ranges::find(sold->UniqueComment, itemName, &MascotUniqueComment::ItemName);
    return Any(own == sold->UniqueComment.end() ? sold->Coments : own->Comments);
}

}  // namespace Vontra::Zan::Global::Mascots
