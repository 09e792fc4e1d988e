#include <stdexcept>

#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "quests/dialog/CompleteDialog.h"
#include "quests/dialog/IDialogUIController.h"
#include "quests/dialog/IDialogView.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::Zan::Mission::Dialog {

class DialogView final : public BaseView, public virtual IDialogView {
    COMPONENT()

    Ref<Object> PART(phoneImage);
    Ref<Object> PART(phoneSpeechImage);
    Ref<Object> PART(actorPanel);
    Ref<Object> PART(arrowImage);
    Ref<Image> PART(actorImage);
    Ref<Text> PART(actorText);
    Ref<Text> PART(dialogText);
    Ref<Button> PART(continueButton);

    Inject<IDialogUIController> dialogUIController;

    Ref<IView> lastOpenedContent;

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*dialogUIController; }
    bool CanBeClosedWithBackButton() const override { return false; }

    /// Whoever comes back from a menu that has interrupted a talk, and ended it, goes on as before that talk.
    void Open() override {
        const Ref<IView> before = std::exchange(lastOpenedContent, {});
        if (!before) throw std::logic_error("Not allowed to just open DialogView, use OpenWithDialog");
        before->Open();
    }
    void OpenExample() override {
        static const CompleteDialog example{{{"Aunt Olga", "HomeLine/Begin1 1.1"}}};
        OpenWithDialog(example, {});
    }
    void OpenWithDialog(const CompleteDialog& dialog, Action<void()> actionAfterDialog) override {
        lastOpenedContent = panelManager->GetCurrentOpenedContentView();
        BaseView::Open();
        dialogUIController->ShowDialog(dialog, std::move(actionAfterDialog));
        continueButton->TakeFocus();
    }
    void CloseAndReturn() override {
        const Ref<IView> last = std::exchange(lastOpenedContent, {});
        BaseView::Close();
        if (last) last->Open();
    }

    void ShowReplica(const std::string& actorName, const std::string& replicaText,
                     const std::string& actorIcon) override {
        actorText->SetText(actorName);
        dialogText->SetText(replicaText);
        actorImage->SetDrawing(actorIcon);
        actorImage->Owner().SetActive(!actorIcon.empty());
        arrowImage->SetActive(!actorIcon.empty());
    }
    void TogglePhoneIcon(bool status) override {
        phoneImage->SetActive(status);
        phoneSpeechImage->SetActive(status);
        actorPanel->SetActive(!status && !actorText->GetText().empty());
    }

    void HANDLER(ContinueClick)() { dialogUIController->OnContinueClick(); }
    void HANDLER(ExitClick)() { dialogUIController->OnExitClick(); }
};

}  // namespace Vontra::Zan::Mission::Dialog
