#include "core/ScriptCommands.h"
#include "core/container/Contexts.h"
#include "core/container/SceneContext.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Common::PanelManager::UI {

/// Lets scripts open any screen by its class: `open OptionsUIView`. The mission's come before the menu's.
class ScreenCommand final : public ScriptCommands {
    COMPONENT()

    void PostResolved() override {
        Add("open", [this](ScriptWords& words) { Find(words.Text()).OpenExample(); });
    }
    IView& Find(const std::string& name) const {
        const Contexts& contexts = Contexts::Of(GetWorld());
        const BindoraContext& nearest = contexts.scene ? *contexts.scene : *contexts.global;
        for (IView* view : nearest.GetBeans<IView>()) {
            if (dynamic_cast<const Component&>(*view).GetClass().Name() == name) return *view;
        }
        throw ScriptError("there is no screen " + name);
    }
};

}  // namespace Vontra::Zan::Common::PanelManager::UI
