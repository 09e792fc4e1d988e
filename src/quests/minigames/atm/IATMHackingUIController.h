#pragma once

#include <vector>

#include "engine/math/Vec2.h"
#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Mission::ATMHackingUI {

/// Watches whether the handle follows the line. The city waits while it is open.
class IATMHackingUIController : public virtual IUIController {
public:
    virtual void SetCriticalDistance(float value) = 0;               ///< canvas units; before the scheme
    virtual void SetScheme(const std::vector<Vec2>& newScheme) = 0;  ///< at least one point
    /// Whether all of the handle's way since the last call lies on the line.
    virtual bool CheckDistance() = 0;
    virtual bool CheckDestination() = 0;
    virtual void SetTime(float value) = 0;  ///< s
    virtual void ResetScheme() = 0;         ///< back to the start
};

}  // namespace Vontra::Zan::Mission::ATMHackingUI

namespace Vontra {
using namespace Zan::Mission::ATMHackingUI;
}
