#pragma once

#include <string>
#include <vector>

#include "market/TierLimitType.h"
#include "market/filters/MarketFilterType.h"
#include "services/items/MarketCategoryType.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Common::Items {
struct ShopItemInfo;
}
namespace Vontra::Zan::Mission::QuestManager {
class Quest;
}

namespace Vontra::Zan::Global::Market {

/// Everything that can be bought. Opening it opens the menu.
class IMarketView : public virtual IView {
public:
    virtual void OpenWithSpecificFilters(const std::vector<MarketFilterType>& specificFilters,
                                         bool additionalUseDefault) = 0;
    virtual void OpenWithSpecificItems(const std::vector<const Common::Items::ShopItemInfo*>& specificItems) = 0;
    /// The next time that it opens, it shows only what is cheaper today.
    virtual void OpenOnlyForDiscount() = 0;
    virtual void OpenForCategory(MarketCategoryType category) = 0;
    virtual void OpenForMascot(const std::string& mascotName) = 0;
    virtual void OpenForSecretMascot(const std::string& mascotName) = 0;  ///< whom the player has found
    /// What he will sell at that level of his mechanic; nothing can be bought there.
    virtual void OpenForPreviewMascotUpgrade(const std::string& mascotName, int level) = 0;
    /// He chooses what to take along, and begins it.
    virtual void OpenForQuest(Mission::QuestManager::Quest& quest) = 0;
    virtual void OpenForQuestDependencyItems(MarketCategoryType category, int tierLimit, TierLimitType limitType) = 0;
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
