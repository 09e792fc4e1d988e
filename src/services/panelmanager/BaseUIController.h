#pragma once

#include "engine/objects/Component.h"
#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Common::PanelManager::UI {

class BaseUIController : public Component, public virtual IUIController {
public:
    void OnOpen() override { isOpened = true; }
    void OnClose() override { isOpened = false; }
    void OnFocus() override {}
    void OnFocusLost() override {}
    void OnClosedByBackButton() override {}

protected:
    bool IsOpened() const { return isOpened; }

private:
    bool isOpened = false;
};

}  // namespace Vontra::Zan::Common::PanelManager::UI
