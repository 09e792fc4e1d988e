#include "services/loadingpanel/IAsyncLoadingView.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::Zan::Common::LoadingPanel {

class AsyncLoadingView final : public BaseView, public virtual IAsyncLoadingView {
    COMPONENT()

    ViewType GetViewType() const override { return ViewType::PopUp; }
    bool IsOverlapFocus() const override { return false; }
};

}  // namespace Vontra::Zan::Common::LoadingPanel
