#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::CanvasManager {

/// What can be opened over the game.
ENUM(GlobalView, Menu, Shop, Map, IAPCredits, IAPGems, Achievments, VIP)

class ICanvasManager : public virtual IBean {
public:
    virtual void OpenGlobalView(GlobalView type) = 0;
};

}  // namespace Vontra::Zan::Global::CanvasManager

namespace Vontra {
using namespace Zan::Global::CanvasManager;
}

namespace Vontra {
using namespace Zan::Global::CanvasManager;
}
