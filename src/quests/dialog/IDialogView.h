#pragma once

#include "engine/base/Action.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::Dialog {

struct CompleteDialog;

/// People who talk to him. Without a dialog it doesn't open.
class IDialogView : public virtual IView {
public:
    virtual void OpenWithDialog(const CompleteDialog& dialog, Action<void()> actionAfterDialog) = 0;
};

}  // namespace Vontra::Zan::Mission::Dialog

namespace Vontra {
using namespace Zan::Mission::Dialog;
}
