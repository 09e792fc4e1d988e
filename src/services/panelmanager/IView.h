#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Common::PanelManager::UI {

class IUIController;

/// The layer of its canvas that a screen lies on.
ENUM(ViewType,
     Content,  // one, which fills the canvas; the back button can return to the one before
     Toolbar,  // one beside the content
     PopUp,    // any number, one over the other and all over the rest
     Banner)   // one that bothers nobody

/// A screen, or a part of one that comes and goes by itself. See BaseView.
class IView : public virtual IBean, public virtual ISoundPauseChanger {
public:
    virtual void Open() = 0;
    virtual void Close() = 0;
    /// For tests and scripts that look at all screens: one that can't open without a thing to show takes any.
    virtual void OpenExample() { Open(); }
    virtual bool IsActive() const = 0;  ///< it is open

    // What the panel manager asks and tells.
    virtual ViewType GetViewType() const = 0;
    virtual Object& GetGameObject() = 0;             ///< is active while the screen shows
    virtual IUIController* GetCurrentController() = 0;  ///< null: it does everything itself
    virtual bool IsOverlapFocus() const = 0;         ///< a pop-up that takes the focus from what lies below it, and stops the sounds
    virtual void OnFocus() = 0;
    virtual void OnFocusLost() = 0;
    virtual void ResetInputCallers() = 0;  ///< lets go all controls that the player holds
    virtual bool CanBeClosedWithBackButton() const = 0;
    virtual void ClosedByBackButton() = 0;
};

/// A component below a view that must know when the view gets and loses the focus.
class IFocusHandler {
public:
    virtual ~IFocusHandler() = default;
    virtual void OnFocus() = 0;
    virtual void OnFocusLost() = 0;
};

}  // namespace Vontra::Zan::Common::PanelManager::UI

namespace Vontra {
using namespace Zan::Common::PanelManager::UI;
}
