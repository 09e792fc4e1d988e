#include "core/Manager.h"
#include "devtools/console/IConsoleManager.h"
#include "services/panelmanager/IPanelManager.h"

namespace Vontra::Zan::Global::Console {

/// The place of a console: there is none yet, and both do nothing.
class ConsoleManager final : public Component, public virtual IConsoleManager, public IUIHider {
    COMPONENT()

    void OpenConsole() override {}
    void ToggleGUIConsoleButton(bool) override {}
};

}  // namespace Vontra::Zan::Global::Console
