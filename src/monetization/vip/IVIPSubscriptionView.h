#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::VIPSubscription {

struct VipSubscriptionInfoForView;

class IVIPSubscriptionView : public virtual IView {
public:
    virtual void SetUp(const VipSubscriptionInfoForView& info) = 0;
    virtual void SetChargesTimer(double seconds) = 0;
};

}  // namespace Vontra::Zan::Global::VIPSubscription

namespace Vontra {
using namespace Zan::Global::VIPSubscription;
}
