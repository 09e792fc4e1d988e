#include "services/panelmanager/BaseView.h"
#include "ui/hud/IYouDiedView.h"

namespace Vontra::StandIns {

/// Nothing tells the player that he has died; he sees it.
class YouDied final : public BaseView, public virtual IYouDiedView {
    COMPONENT()

    ViewType GetViewType() const override { return ViewType::Content; }
    void Open() override {}
    void Close() override {}
};

}  // namespace Vontra::StandIns
