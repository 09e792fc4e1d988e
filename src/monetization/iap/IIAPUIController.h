#pragma once

#include <string>

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Global::IAP {

/// He has chosen a pack, here or in an offer.
class IIAPUIController : public virtual IUIController {
public:
    virtual void IAPClicked(const std::string& id) = 0;
    /// One that costs gems.
    virtual void PseudoIAPClicked(const std::string& id) = 0;
};

}  // namespace Vontra::Zan::Global::IAP

namespace Vontra {
using namespace Zan::Global::IAP;
}
