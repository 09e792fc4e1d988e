#include "monetization/iap/IIAPView.h"
#include "services/panelmanager/ReturnableView.h"

namespace Vontra::StandIns {

/// There is nothing to buy yet: who can't pay isn't sent here.
class IAPView final : public ReturnableView, public virtual IIAPView {
    COMPONENT()

    using BaseView::Open;
    void Open(IAPViewTab, int) override {}
    void Open(IAPViewTab, CloseAfterBuying) override { Open(); }
    void ScrollToItem(const std::string&) override {}
    Color GetTierColor(int) const override { return {}; }
};

}  // namespace Vontra::StandIns
