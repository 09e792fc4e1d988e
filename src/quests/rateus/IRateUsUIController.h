#pragma once

#include <string>

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Mission::RateUs {

/// Asks him now and then how he likes the game.
class IRateUsUIController : public virtual IUIController {
public:
    /// He has completed it, or lost one that counts as well.
    virtual void QuestComplete(const std::string& questName) = 0;
};

}  // namespace Vontra::Zan::Mission::RateUs

namespace Vontra {
using namespace Zan::Mission::RateUs;
}
