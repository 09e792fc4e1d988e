#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::Hud {

ENUM(EffectAddition, Simple, Super, SuperPuper)

class ITreadmillView : public virtual IView {
public:
    virtual void ShowInfo(int time, int totalCoins, int currentCoins, int multiply) = 0;  ///< s
    virtual void ShowAddition(EffectAddition effectAddition) = 0;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
