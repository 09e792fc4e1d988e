#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::ExchangePanel {

/// Turns gems into money.
class IExchangeView : public virtual IView {
public:
    using IView::Open;
    /// With so many gems chosen, or all that he has.
    virtual void Open(int gemOutValue) = 0;
};

}  // namespace Vontra::Zan::Global::ExchangePanel

namespace Vontra {
using namespace Zan::Global::ExchangePanel;
}
