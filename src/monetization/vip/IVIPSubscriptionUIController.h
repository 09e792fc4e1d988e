#pragma once

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Global::VIPSubscription {

class IVIPSubscriptionUIController : public virtual IUIController {
public:
    virtual void InternetConnectionChanged() = 0;
    virtual void GetAllButtonClicked() = 0;
};

}  // namespace Vontra::Zan::Global::VIPSubscription

namespace Vontra {
using namespace Zan::Global::VIPSubscription;
}
