#include "core/Manager.h"
#include "quests/cutsceneui/ICutsceneUIController.h"
#include "quests/cutsceneui/ICutsceneView.h"
#include "quests/dialog/CompleteDialog.h"
#include "quests/dialog/IDialogUIController.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/panelmanager/IPanelManager.h"

namespace Vontra::Zan::Mission::CutsceneUI {

class CutsceneUIController final : public BaseUIController, public virtual ICutsceneUIController, public IUIHider {
    COMPONENT()

    Inject<ICutsceneView> cutsceneView;
    Inject<IPanelManager> panelManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IDialogUIController> dialogUiController;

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
    void ShowReplicaFromDialog(const CompleteDialog& dialog, int replicaIndex) override {
        const DialogReplica& replica = dialog.Replics[replicaIndex];
        cutsceneView->RepaintDialog(true, localizationManager->Translate(replica.SpeakerNameKey),
                                    localizationManager->Translate(replica.ReplicaKey),
                                    dialogUiController->GetActorIconByNameKey(replica.SpeakerNameKey));
    }
    void DisableDialog() override { cutsceneView->RepaintDialog(false, {}, {}, {}); }
};

}  // namespace Vontra::Zan::Mission::CutsceneUI
