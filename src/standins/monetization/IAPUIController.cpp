#include "monetization/iap/IIAPUIController.h"
#include "services/panelmanager/BaseUIController.h"

namespace Vontra::StandIns {

/// The shop has no packs yet.
class IAPUIController final : public BaseUIController, public virtual IIAPUIController {
    COMPONENT()

    void IAPClicked(const std::string&) override {}
    void PseudoIAPClicked(const std::string&) override {}
};

}  // namespace Vontra::StandIns
