#include "quests/dialog/IDialogView.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::StandIns {

/// There are no dialogs yet: all has been said at once.
class DialogView final : public BaseView, public virtual IDialogView {
    COMPONENT()

    ViewType GetViewType() const override { return ViewType::PopUp; }
    void OpenWithDialog(const Zan::Mission::Dialog::CompleteDialog&, Action<void()> actionAfterDialog) override {
        actionAfterDialog();
    }
};

}  // namespace Vontra::StandIns
