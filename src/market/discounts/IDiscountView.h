#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::QuestManager {
struct DiscountOfferDataContainer;
}

namespace Vontra::Zan::Global::Market {

/// Tells him in the city that something costs less now.
class IDiscountView : public virtual IView {
public:
    using IView::Open;
    virtual void Open(const Mission::QuestManager::DiscountOfferDataContainer& container) = 0;
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
