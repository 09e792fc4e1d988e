#pragma once

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::CanvasManager {

/// What can be opened over the game.
ENUM(GlobalView, Menu, Shop, Map, IAPCredits, IAPGems, Achievments, VIP)

struct PauseEvent : BaseEvent {};
struct PauseActivateEvent : PauseEvent {};    ///< the menu has come
struct PauseDeactivateEvent : PauseEvent {};  ///< the game goes on
struct PauseEventParametrs {};

class ICanvasManager : public virtual IBean, public virtual IEventController<PauseEvent, PauseEventParametrs> {
public:
    virtual void OpenGlobalView(GlobalView type) = 0;
};

}  // namespace Vontra::Zan::Global::CanvasManager

namespace Vontra {
using namespace Zan::Global::CanvasManager;
}
