#include "standins/hud/IWalkHint.h"
#include "standins/hud/NoControls.h"

namespace Vontra::StandIns {

/// The player can look and walk about: there is nothing else to be done on foot yet.
class StreetControls final : public NoControls {
    COMPONENT()

    Inject<IWalkHint> walkHint;

    bool isHintShown = false;

    ViewType GetViewType() const override { return ViewType::Content; }
    void Open() override {
        BaseView::Open();
        if (!std::exchange(isHintShown, true)) walkHint->Open();
    }
};

}  // namespace Vontra::StandIns
