#include "market/customization/ICustomizationUIView.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::StandIns {

/// He can't choose yet who he is. Since the menu begins with this screen for a new player, it stays shut.
class CustomizationUIView final : public BaseView, public virtual ICustomizationUIView {
    COMPONENT()

    ViewType GetViewType() const override { return ViewType::Content; }
    void Open() override {}
    void Close() override {}
};

}  // namespace Vontra::StandIns
