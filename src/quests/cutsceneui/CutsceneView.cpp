#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "quests/cutsceneui/ICutsceneView.h"
#include "services/panelmanager/Screen.h"

namespace Vontra::Zan::Mission::CutsceneUI {

/// Shows itself while the panel manager hides all others.
class CutsceneView final : public BaseView, public virtual ICutsceneView {
    COMPONENT()

    Ref<Object> PART(skipButton);
    Ref<Object> PART(dialogPanel);
    Ref<Object> PART(arrowImage);
    Ref<Image> PART(actorImage);
    Ref<Text> PART(actorText);
    Ref<Text> PART(dialogText);

    Action<void()> onClick;

    ViewType GetViewType() const override { return ViewType::Content; }
    bool CanBeClosedWithBackButton() const override { return false; }

    void Open() override {
        skipButton->SetActive(false);
        dialogPanel->SetActive(false);
        onClick = {};
        Show(true);
    }
    void Close() override { Show(false); }

    void ActivateSkipButton(Action<void()> onButtonClick) override {
        onClick = std::move(onButtonClick);
        skipButton->SetActive(true);
    }
    void HANDLER(SkipClicked)() {
        const Action<void()> skip = std::move(onClick);
        skip();
    }

    void RepaintDialog(bool status, const std::string& actor, const std::string& replica,
                       const std::string& actorIcon) override {
        dialogPanel->SetActive(status);
        actorText->SetText(actor);
        dialogText->SetText(replica);
        actorImage->SetDrawing(actorIcon);
        actorImage->Owner().SetActive(!actorIcon.empty());
        arrowImage->SetActive(!actorIcon.empty());
    }
};

}  // namespace Vontra::Zan::Mission::CutsceneUI
