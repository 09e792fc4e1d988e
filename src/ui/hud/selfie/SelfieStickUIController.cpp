#include "core/Manager.h"
#include "services/panelmanager/BaseUIController.h"
#include "ui/hud/selfie/ISelfieStickUIController.h"
#include "ui/hud/selfie/ISelfieStickView.h"

namespace Vontra::Zan::Mission::Hud {

class SelfieStickUIController final : public BaseUIController, public virtual ISelfieStickUIController {
    COMPONENT()

    Inject<ISelfieStickView> view;

    void OpenView() override { view->Open(); }
    void CloseView() override { view->Close(); }
};

}  // namespace Vontra::Zan::Mission::Hud
