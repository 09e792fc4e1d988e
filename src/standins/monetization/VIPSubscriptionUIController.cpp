#include "monetization/vip/IVIPSubscriptionUIController.h"
#include "services/panelmanager/BaseUIController.h"

namespace Vontra::StandIns {

/// There are no subscribers yet.
class VIPSubscriptionUIController final : public BaseUIController, public virtual IVIPSubscriptionUIController {
    COMPONENT()

    void InternetConnectionChanged() override {}
};

}  // namespace Vontra::StandIns
