#pragma once

#include "services/items/MarketCategoryType.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Market {

class IMarketView : public virtual IView {
public:
    virtual void OpenForCategory(MarketCategoryType category) = 0;
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
