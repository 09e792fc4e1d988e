#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Panel.h"
#include "services/panelmanager/ReturnableView.h"
#include "services/panelmanager/Screen.h"
#include "ui/options/IOptionsUIView.h"

namespace Vontra::Zan::Global::Options {

namespace {

struct OptionsPanelStatus : ReturnablePanelStatus {
    int Tab = 0;
};

}  // namespace

/// Pages of options. Each reads its values as it shows, and hands on each change at once.
class OptionsUIView final : public ReturnableView, public virtual IOptionsUIView {
    COMPONENT()

    std::vector<Ref<Panel>> FIELD(tabs);
    std::vector<Ref<Object>> FIELD(panes);  ///< one for each tab
    int currentTab = 0;

    void Open() override {
        ReturnableView::Open();
        ControlTabs(0);
    }
    std::unique_ptr<ReturnablePanelStatus> GetPanelStatus() override {
        auto status = std::make_unique<OptionsPanelStatus>();
        status->Tab = currentTab;
        return status;
    }
    void Restore(const ReturnablePanelStatus& status) override {
        ControlTabs(static_cast<const OptionsPanelStatus&>(status).Tab);
    }

    void HANDLER(StepTab)(int step) {
        const int count = static_cast<int>(tabs.size());
        ControlTabs((currentTab + step + count) % count);
    }
    void HANDLER(ControlTabs)(int tab) {
        currentTab = tab;
        for (int i = 0; i < static_cast<int>(tabs.size()); ++i) {
            tabs[i]->SetChosen(i == tab);
            panes[i]->SetActive(i == tab);
        }
        if (auto* const first = FindComponentBelow<Selectable>(*panes[tab])) first->TakeFocus();
    }
};

}  // namespace Vontra::Zan::Global::Options
