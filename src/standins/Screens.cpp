/*
 * Gathers eight screen and market interfaces in one view whose opening and closing calls do
 * nothing. Callers can request any of these screens without a check, but must not wait for one to
 * appear.
 */
#include "market/IMarketUIController.h"
#include "market/IMarketView.h"
#include "market/customization/ICustomizationUIView.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "market/preview/IMarketModelPreviewManager.h"
#include "monetization/iap/IIAPView.h"
#include "progression/achievements/IAchievementsView.h"
#include "progression/lootboxes/ILootboxOpenView.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::StandIns {

/// There are none of these screens yet: nothing opens, and categories have no names.
class Screens final : public BaseView,
                      public virtual IAchievementsView,
                      public virtual ICustomizationUIView,
                      public virtual IIAPView,
                      public virtual IItemDetailsView,
                      public virtual ILootboxOpenView,
                      public virtual IMarketModelPreviewManager,
                      public virtual IMarketUIController,
                      public virtual IMarketView {
    COMPONENT()

    ViewType GetViewType() const override { return ViewType::Content; }
    // One override serves every base that declares a virtual function with this signature, so the
    // interfaces need no separate versions.
    void Open() override {}
    void Open(IAPViewTab, int) override {}
    // The wish to close after buying is dropped together with the request.
    void Open(IAPViewTab, CloseAfterBuying) override {}
    void Open(const std::string&) override {}
    void OpenForCategory(MarketCategoryType) override {}
    void Close() override {}
    void StopShow() override {}
    // Empty for every category, so callers get no key to look up.
    std::string GetCategoryNameKey(MarketCategoryType) const override { return {}; }
};

}  // namespace Vontra::StandIns
