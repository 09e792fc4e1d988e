#include "market/mascots/MascotInfo.h"

#include <algorithm>

#include "engine/math/SeededRandom.h"
#include "market/mechanics/MechanicInfo.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra::Zan::Global::Mascots {

DEFINE_RECORD(MascotInfo)

namespace {

const std::string& Any(const std::vector<std::string>& comments) {
    static SeededRandom random(32);  // the same words in each run
    return comments.at(random.Range(0, static_cast<int>(comments.size())));
}

bool SaysNothing(const MascotMarketCategory& sold) {
    return sold.Coments.empty() ||
           std::ranges::any_of(sold.UniqueComment, [](const auto& own) { return own.Comments.empty(); });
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

std::string MascotInfo::Complaint(const IDatabaseManager& others) const {
    if (marketPreviewItemNamePerLevel.empty()) return "has no shop to be seen in: marketPreviewItemNamePerLevel";
    for (const MascotMarketCategory& sold : marketCategories) {
        if (SaysNothing(sold)) return "has nothing to say about " + ToText(sold.MarketCategoryType);
    }
    const auto* const mechanic = others.FindInfo<MechanicInfo>(mechanicName);
    for (const auto* const item : others.GetAllInfoByType<ShopItemInfo>()) {
        if (item->mascotOwner != GetName() || item->marketCategories.empty()) continue;
        if (!mechanic) return "owns " + item->GetName() + ", but has no mechanic that could open it";
        if (item->mascotOwnerMechanicLevelRequired > static_cast<int>(mechanic->buildingUpgradeOrder.size())) {
            return "can never sell " + item->GetName() + ": " + mechanicName + " has no such level";
        }
    }
    return {};
}

}  // namespace Vontra::Zan::Global::Mascots
