#pragma once

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Common::PanelManager {
class IUIHider;
}

namespace Vontra::Zan::Global::CanvasManager {

/// What can be opened over the game.
ENUM(GlobalView, Menu, Shop, Map, IAPCredits, IAPGems, Achievments, VIP)

struct PauseEvent : BaseEvent {};
struct PauseActivateEvent : PauseEvent {};    ///< the menu has come
struct PauseDeactivateEvent : PauseEvent {};  ///< the game goes on
struct PauseEventParametrs {};

/// Shows either the menu or the game; the game stands still meanwhile.
class ICanvasManager : public virtual IBean, public virtual IEventController<PauseEvent, PauseEventParametrs> {
public:
    /// Into the game, which is begun or continued if no mission runs yet.
    virtual void OpenSceneView() = 0;
    virtual void OpenGlobalView(GlobalView type) = 0;
    /// From menu to game or back, once there is a mission.
    virtual void OpenLastView() = 0;
    virtual bool IsInGlobalView() const = 0;

    /// On all canvases; see IPanelManager.
    virtual void ToggleAllUIs(Common::PanelManager::IUIHider& hider, bool status) = 0;
    virtual void ResetAllActiveInputCallers() = 0;
};

}  // namespace Vontra::Zan::Global::CanvasManager

namespace Vontra {
using namespace Zan::Global::CanvasManager;
}
