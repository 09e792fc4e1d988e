#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::RateUs {

/// Asks how he likes the game, over it.
class IRateUsView : public virtual IView {
public:
    virtual int GetRate() const = 0;  ///< 1 to 5 stars
};

}  // namespace Vontra::Zan::Mission::RateUs

namespace Vontra {
using namespace Zan::Mission::RateUs;
}
