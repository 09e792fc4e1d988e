#pragma once

#include <string>

#include "engine/base/Action.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::CutsceneUI {

/// What lies over a cutscene. It opens each time without the way out.
class ICutsceneView : public virtual IView {
public:
    virtual void ActivateSkipButton(Action<void()> onButtonClick) = 0;
    /// A line of someone, or none.
    virtual void RepaintDialog(bool status, const std::string& actor, const std::string& replica,
                               const std::string& actorIcon) = 0;
};

}  // namespace Vontra::Zan::Mission::CutsceneUI

namespace Vontra {
using namespace Zan::Mission::CutsceneUI;
}
