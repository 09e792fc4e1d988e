#pragma once

#include <vector>

#include "engine/math/Vec2.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::ATMHackingUI {

/// All in canvas units from the lower left corner of the area with the line.
class IATMHackingView : public virtual IView {
public:
    virtual float Width() const = 0;
    virtual float Height() const = 0;
    virtual void SetTime(int time) = 0;  ///< s
    virtual void CreateGraphicScheme(const std::vector<Vec2>& scheme, float width) = 0;
    virtual void ClearGraphicScheme() = 0;
    virtual Vec2 GetHandlePosition() const = 0;
    virtual void SetStartHandlePosition(Vec2 position) = 0;
    virtual void ResetPosition() = 0;  ///< the handle slips out of his hand, back to the start
};

}  // namespace Vontra::Zan::Mission::ATMHackingUI

namespace Vontra {
using namespace Zan::Mission::ATMHackingUI;
}
