#include "services/panelmanager/Screen.h"
#include "ui/disconnected/IDisconnectedUIController.h"
#include "ui/disconnected/IDisconnectedView.h"

namespace Vontra::Zan::Global::Disconnected {

class DisconnectedView final : public BaseView, public virtual IDisconnectedView {
    COMPONENT()

    Inject<IDisconnectedUIController> controller;

    ViewType GetViewType() const override { return ViewType::PopUp; }
    IUIController* GetCurrentController() override { return &*controller; }
    void HANDLER(CloseClicked)() { Close(); }
};

}  // namespace Vontra::Zan::Global::Disconnected
