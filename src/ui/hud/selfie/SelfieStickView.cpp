#include "services/panelmanager/BaseView.h"
#include "ui/hud/selfie/ISelfieStickUIController.h"
#include "ui/hud/selfie/ISelfieStickView.h"

namespace Vontra::Zan::Mission::Hud {

/// What the player sees of the camera on his stick.
class SelfieStickView final : public BaseView, public virtual ISelfieStickView {
    COMPONENT()

    Inject<ISelfieStickUIController> controller;

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*controller; }
};

}  // namespace Vontra::Zan::Mission::Hud
