#pragma once

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Mission::Hud {

/// What the player sees of his run on the treadmill.
class ITreadmillUIController : public virtual IUIController {
public:
    virtual float CurrentTime() const = 0;  ///< s, whole ones
    virtual void SetCurrentTime(float value) = 0;
    virtual int TotalCoins() const = 0;
    virtual void SetTotalCoins(int value) = 0;
    virtual int CurrentCoins() const = 0;
    virtual void SetCurrentCoins(int value) = 0;
    virtual int MultiplyCoef() const = 0;
    virtual void SetMultiplyCoef(int value) = 0;

    /// How well he has stepped: 0 to 2, as far as EffectAddition goes.
    virtual void ShowAddition(int effectIndex) = 0;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
