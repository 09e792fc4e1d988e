#include <map>

#include "combat/targetmark/ITargetMarkManager.h"
#include "core/ScriptCommands.h"
#include "core/pool/ObjectPool.h"
#include "engine/base/Log.h"
#include "engine/objects/Search.h"

namespace Vontra::Zan::Mission::Pool {

/// Tells scripts what is in use: `lent` counts the copies that pools have lent, by their names, and the marks on his
/// screen. Who forgets to give something back shows when it is asked twice.
class LentCommand final : public ScriptCommands {
    COMPONENT()
    Inject<ITargetMarkManager> targetMarkManager;

    void PostResolved() override {
        Add("lent", [this](ScriptWords&) { Tell(); });
    }
    void Tell() const {
        std::map<std::string, int> counts;
        int all = 0;
        for (const Object* const root : AllRoots(GetWorld())) {
            ForEachComponent<PooledObject>(*root, Inactive::Included, [&](const PooledObject& each) {
                if (!each.isTaken) return;
                ++counts[each.Owner().Name()];
                ++all;
            });
        }
        std::string text = std::to_string(all) + " things are lent, " +
                           std::to_string(targetMarkManager->GetShownMarks().size()) + " marks are shown:";
        for (const auto& [name, count] : counts) text += " " + std::to_string(count) + " " + name + ",";
        text.back() = '.';
        LogInfo(text);
    }
};

}  // namespace Vontra::Zan::Mission::Pool
