#include "services/panelmanager/BaseView.h"
#include "standins/hud/IWalkHint.h"

namespace Vontra::StandIns {

/// Tells once in each mission which keys there are, and goes by itself.
class WalkHint final : public BaseView, public virtual IWalkHint {
    COMPONENT()

    float FIELD(lasts, 10, "s");

    ViewType GetViewType() const override { return ViewType::Banner; }
    void Open() override {
        BaseView::Open();
        After(lasts, [this] { Close(); });
    }
};

}  // namespace Vontra::StandIns
