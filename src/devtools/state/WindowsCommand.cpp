#include <set>

#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "engine/objects/Search.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Common::Cheat {

/// Lets scripts watch over the windows that want an answer: after `windows` each two that show at the same time are
/// named, once, and each that comes and goes.
class WindowsCommand final : public ScriptCommands {
    COMPONENT()

    bool areWatched = false;
    std::set<std::string> open;

    void PostResolved() override {
        Add("windows", [this](ScriptWords&) { areWatched = true; });
    }
    void OnAfterFrame() override {
        if (!areWatched) return;
        std::set<std::string> now;
        for (const Object* const root : AllRoots(GetWorld())) {
            ForEachComponent<IView>(*root, Inactive::Skipped, [&](IView& each) {
                if (each.GetViewType() == ViewType::PopUp && each.IsOverlapFocus() && each.IsActive())
                    now.insert(each.GetGameObject().Name());
            });
        }
        if (now == open) return;
        std::string names;
        for (const std::string& each : now) names += " " + each;
        LogInfo((now.size() > 1 ? "windows over each other:" : "windows:") + names);
        open = std::move(now);
    }
};

}  // namespace Vontra::Zan::Common::Cheat
