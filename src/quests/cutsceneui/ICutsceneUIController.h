#pragma once

#include "engine/base/Action.h"
#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Mission::Dialog {
struct CompleteDialog;
}

namespace Vontra::Zan::Mission::CutsceneUI {

/// What the player sees besides a cutscene: nothing of the game's screens, what is said, and a way to skip it.
class ICutsceneUIController : public virtual IUIController {
public:
    virtual void HideUi() = 0;    ///< it begins
    virtual void UnHideUi() = 0;  ///< it has ended
    /// From now on it can be skipped.
    virtual void ActivateSkipButton(Action<void()> onButtonClick) = 0;
    virtual void ShowReplicaFromDialog(const Dialog::CompleteDialog& dialog, int replicaIndex) = 0;
    virtual void DisableDialog() = 0;  ///< nobody says anything
};

}  // namespace Vontra::Zan::Mission::CutsceneUI

namespace Vontra {
using namespace Zan::Mission::CutsceneUI;
}
