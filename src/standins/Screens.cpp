#include "core/Manager.h"
#include "market/IMarketUIController.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "monetization/iap/IIAPView.h"
#include "progression/lootboxes/ILootboxOpenView.h"
#include "services/canvasmanager/ICanvasManager.h"

namespace Vontra::StandIns {

/// There are none of these screens yet: nothing opens, and categories have no names.
class Screens final : public Component,
                      public virtual ICanvasManager,
                      public virtual IIAPView,
                      public virtual IItemDetailsView,
                      public virtual ILootboxOpenView,
                      public virtual IMarketUIController {
    COMPONENT()

    void OpenGlobalView(GlobalView) override {}
    void Open(IAPViewTab, int) override {}
    void Open(const std::string&) override {}
    void Open() override {}
    void Close() override {}
    std::string GetCategoryNameKey(MarketCategoryType) const override { return {}; }
};

}  // namespace Vontra::StandIns
