/*
 * A pop-up that lets each offer handed to it pass without opening.
 */
#include "market/discounts/DiscountOfferDataContainer.h"
#include "market/discounts/IDiscountView.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::StandIns {

/// Nothing is cheaper than usual yet.
class DiscountView final : public BaseView, public virtual IDiscountView {
    COMPONENT()

    ViewType GetViewType() const override { return ViewType::PopUp; }
    using BaseView::Open;
    // Without the using line above, this overload would hide BaseView's Open within this class.
    void Open(const DiscountOfferDataContainer&) override {}
};

}  // namespace Vontra::StandIns
