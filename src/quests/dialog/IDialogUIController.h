#pragma once

#include <string>

#include "engine/base/Action.h"
#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Mission::Dialog {

struct CompleteDialog;

/// Leads through a dialog, line by line.
class IDialogUIController : public virtual IUIController {
public:
    virtual void ShowDialog(const CompleteDialog& dialog, Action<void()> actionAfterFinish) = 0;
    virtual void OnContinueClick() = 0;
    virtual void OnExitClick() = 0;
    /// The portrait of whoever has that name; empty: there is none.
    virtual std::string GetActorIconByNameKey(const std::string& nameKey) const = 0;
};

}  // namespace Vontra::Zan::Mission::Dialog

namespace Vontra {
using namespace Zan::Mission::Dialog;
}
