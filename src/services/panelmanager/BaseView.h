#pragma once

#include <vector>

#include "core/Manager.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Common::Input {
class InputCaller;
}

namespace Vontra::Zan::Common::PanelManager::UI {

/// What all screens share. A screen says its layer, and perhaps its controller; the rest is its own.
class BaseView : public Component, public virtual IView, public virtual IPostResolved {
public:
    void Open() override;
    void Close() override;
    bool IsActive() const final { return isOpened; }

    Object& GetGameObject() final { return Owner(); }
    IUIController* GetCurrentController() override { return nullptr; }
    bool IsOverlapFocus() const override { return true; }
    void OnFocus() override;
    void OnFocusLost() override;
    void ResetInputCallers() final;
    bool CanBeClosedWithBackButton() const override { return true; }
    void ClosedByBackButton() override;

protected:
    /// For a view that the panel manager doesn't know.
    void Show(bool status) {
        isOpened = status;
        Owner().SetActive(status);
    }
    void PostResolved() override;
    /// Nobody: views and those who open them have each other. What opens as soon as the menu starts lists all that it
    /// needs for that.
    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }

    Inject<IPanelManager> panelManager;
    bool inFocus = false;

private:
    bool isOpened = false;
    std::vector<Ref<IFocusHandler>> focusHandlers;
    std::vector<Ref<Input::InputCaller>> inputCallers;
};

}  // namespace Vontra::Zan::Common::PanelManager::UI
