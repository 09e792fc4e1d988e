#include "quests/cutsceneui/ICutsceneView.h"
#include "services/panelmanager/Screen.h"

namespace Vontra::Zan::Mission::CutsceneUI {

/// Shows itself while the panel manager hides all others.
class CutsceneView final : public BaseView, public virtual ICutsceneView {
    COMPONENT()

    Ref<Object> PART(skipButton);

    Action<void()> onClick;

    ViewType GetViewType() const override { return ViewType::Content; }
    bool CanBeClosedWithBackButton() const override { return false; }

    void Open() override {
        skipButton->SetActive(false);
        Owner().SetActive(true);
    }
    void Close() override { Owner().SetActive(false); }

    void ActivateSkipButton(Action<void()> onButtonClick) override {
        onClick = std::move(onButtonClick);
        skipButton->SetActive(true);
    }
    void HANDLER(SkipClicked)() {
        const Action<void()> skip = std::move(onClick);
        skip();
    }
};

}  // namespace Vontra::Zan::Mission::CutsceneUI
