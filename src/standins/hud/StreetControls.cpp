#include "services/panelmanager/BaseView.h"
#include "ui/hud/IDefaultView.h"

namespace Vontra::StandIns {

/// The player can look and walk about: there is nothing else to be done on foot yet.
class StreetControls final : public BaseView, public virtual IDefaultView {
    COMPONENT()
    ViewType GetViewType() const override { return ViewType::Content; }
};

}  // namespace Vontra::StandIns
