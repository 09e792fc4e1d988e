#pragma once

#include <string>

#include "engine/base/Action.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::Dialog {

struct CompleteDialog;

/// People who talk to him. Without a dialog it doesn't open.
class IDialogView : public virtual IView {
public:
    virtual void OpenWithDialog(const CompleteDialog& dialog, Action<void()> actionAfterDialog) = 0;
    /// Back to the screen that was open before.
    virtual void CloseAndReturn() = 0;

    virtual void ShowReplica(const std::string& actorName, const std::string& replicaText,
                             const std::string& actorIcon) = 0;
    virtual void TogglePhoneIcon(bool status) = 0;  ///< he isn't here, but phones
};

}  // namespace Vontra::Zan::Mission::Dialog

namespace Vontra {
using namespace Zan::Mission::Dialog;
}
