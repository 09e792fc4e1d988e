#include "core/Manager.h"
#include "quests/cutsceneui/ICutsceneUIController.h"
#include "quests/cutsceneui/ICutsceneView.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/panelmanager/IPanelManager.h"

namespace Vontra::Zan::Mission::CutsceneUI {

class CutsceneUIController final : public BaseUIController, public virtual ICutsceneUIController, public IUIHider {
    COMPONENT()

    Inject<ICutsceneView> cutsceneView;
    Inject<IPanelManager> panelManager;

    void HideUi() override {
        panelManager->HideUI(*this);
        cutsceneView->Open();
    }
    void UnHideUi() override {
        cutsceneView->Close();
        panelManager->UnhideUI(*this);
    }
    void ActivateSkipButton(Action<void()> onButtonClick) override {
        cutsceneView->ActivateSkipButton(std::move(onButtonClick));
    }
};

}  // namespace Vontra::Zan::Mission::CutsceneUI
