#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::BuyOffer {

struct BuyOfferViewInfo;

/// One pack, all that is in it, and what it costs.
class IBuyOfferView : public virtual IView {
public:
    virtual void Open(const BuyOfferViewInfo& info) = 0;
};

}  // namespace Vontra::Zan::Global::BuyOffer

namespace Vontra {
using namespace Zan::Global::BuyOffer;
}
