#pragma once

#include "services/panelmanager/BaseView.h"
#include "services/panelmanager/IReturnablePanel.h"

namespace Vontra::Zan::Common::PanelManager::UI {

/// A content view that the back button returns to: it opens as it always does, and then looks as the player left it.
class ReturnableView : public BaseView, public virtual IReturnablePanel {
public:
    ViewType GetViewType() const override { return ViewType::Content; }
    void SetPanelStatus(const ReturnablePanelStatus* status) final {
        Open();
        if (status) Restore(*status);
    }

protected:
    /// What GetPanelStatus has remembered.
    virtual void Restore(const ReturnablePanelStatus&) {}
};

}  // namespace Vontra::Zan::Common::PanelManager::UI
