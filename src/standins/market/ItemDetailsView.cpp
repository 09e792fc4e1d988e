#include "market/itemdetails/IItemDetailsView.h"
#include "quests/questmanager/Quest.h"
#include "services/items/ShopItemInfo.h"
#include "services/panelmanager/ReturnableView.h"

namespace Vontra::StandIns {

/// There is nothing to be seen of the item yet.
class ItemDetailsView final : public ReturnableView, public virtual IItemDetailsView {
    COMPONENT()

    using BaseView::Open;
    void Open(const std::string&, Quest*) override { Open(); }
    void Open(const std::vector<const ShopItemInfo*>&, int, Quest*) override { Open(); }
};

}  // namespace Vontra::StandIns
