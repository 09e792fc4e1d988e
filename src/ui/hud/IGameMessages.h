#pragma once

#include <string>

#include "core/container/Bean.h"
#include "ui/hud/MessageType.h"

namespace Vontra::Zan::Mission::Hud {

/// What the player is told in passing.
class IGameMessages : public virtual IBean {
public:
    virtual void CreateInGameMessage(const std::string& msg, MessageType messageType, const std::string& icon) = 0;
    /// `oldValue`: after the change. `maxValue`: 0 or less when there is none.
    virtual void ShowNumericalValues(float oldValue, float amount, MessageType messageType, const std::string& icon,
                                     float maxValue) = 0;
    virtual void EmitUIBlood() = 0;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
