#pragma once

#include <string>

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::Hud {

class ISkateboardView : public virtual IView {
public:
    virtual void ToggleInteractButton(bool status) = 0;
    virtual void SetInteractButtonSprite(const std::string& drawing, const std::string& text) = 0;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
