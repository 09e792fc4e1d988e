#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::IAP {
struct ManagedIAPInfo;
}

namespace Vontra::Zan::Mission::LimitedOffer {

/// A pack of the shop for as long as its clock runs, over the game.
class ILimitedOfferView : public virtual IView {
public:
    virtual void ShowIAP(const Global::IAP::ManagedIAPInfo& info) = 0;
};

}  // namespace Vontra::Zan::Mission::LimitedOffer
