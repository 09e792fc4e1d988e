#pragma once

#include <string>
#include <vector>

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Common::Items {
struct ShopItemInfo;
}
namespace Vontra::Zan::Mission::QuestManager {
class Quest;
}

namespace Vontra::Zan::Global::Market::ItemDetails {

/// One thing that can be bought, or is his. Opening it opens the menu.
class IItemDetailsView : public virtual IView {
public:
    using IView::Open;
    /// With a quest: he looks for something to take along.
    virtual void Open(const std::string& shopItemName, Mission::QuestManager::Quest* forQuest = nullptr) = 0;
    /// He can leaf through them.
    virtual void Open(const std::vector<const Common::Items::ShopItemInfo*>& shopItemInfos, int currentIndex,
                      Mission::QuestManager::Quest* forQuest = nullptr) = 0;
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails

namespace Vontra {
using namespace Zan::Global::Market::ItemDetails;
}
