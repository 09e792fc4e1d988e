#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Common::PanelManager::UI {
class IView;
}

namespace Vontra::Zan::Common::PanelManager {

/// Whoever hides all screens for a while, such as a cutscene. He is a component, or something else that is Tracked: his
/// wish ends with him.
class IUIHider {
public:
    virtual ~IUIHider() = default;
};

/// Whether the back button may change between menu and game when a canvas has no screen to go back to.
enum class CanSwitchCanvas { No, Yes };

/// The screens of one canvas: which are open, which has the focus, and where the back button leads. The menu has one,
/// and so has each mission. Views are opened and closed by their own Open and Close, which call this.
class IPanelManager : public virtual IBean {
public:
    virtual void OpenPanel(UI::IView& view) = 0;
    virtual void ClosePanel(UI::IView& view) = 0;
    virtual void CloseAllPanels() = 0;  ///< the banner stays
    virtual UI::IView* GetCurrentOpenedContentView() const = 0;  ///< or null
    virtual bool IsHaveOpenedPopup() const = 0;

    /// Until each has taken back his wish; who asks twice takes it back twice.
    virtual void HideUI(IUIHider& hider) = 0;
    virtual void UnhideUI(IUIHider& hider) = 0;

    virtual void ResetActiveInputCallers() = 0;
    virtual void ResetViewCache() = 0;  ///< there is nothing to go back to any more
    /// Whether anything came of it, or was to come of it.
    virtual bool TryProcessBackButtonClick(CanSwitchCanvas canSwitchCanvas) = 0;
};

}  // namespace Vontra::Zan::Common::PanelManager

namespace Vontra {
using namespace Zan::Common::PanelManager;
}
