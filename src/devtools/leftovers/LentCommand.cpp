#include <map>

#include "core/ScriptCommands.h"
#include "core/pool/ObjectPool.h"
#include "engine/base/Log.h"
#include "engine/objects/Search.h"
#include "world/targetmark/ITargetMarkManager.h"

namespace Vontra::Zan::Mission::Pool {

/// Tells scripts what is in use: `lent` counts the objects that wait in no pool, those of them that pools have lent, by
/// their names, and the marks on his screen. Who forgets to give something back shows when it is asked twice.
class LentCommand final : public ScriptCommands {
    COMPONENT()
    Inject<ITargetMarkManager> targetMarkManager;

    struct Counts {
        int objects = 0, lent = 0;
        std::map<std::string, int> lentByName;
    };

    void PostResolved() override {
        Add("lent", [this](ScriptWords&) { Tell(); });
    }
    void Tell() const {
        Counts counts;
        for (const Object* const root : AllRoots(GetWorld())) Count(*root, counts);
        std::string text = std::to_string(counts.objects) + " objects are in use, " + std::to_string(counts.lent) +
                           " things are lent, " + std::to_string(targetMarkManager->GetShownMarks().size()) +
                           " marks are shown:";
        for (const auto& [name, count] : counts.lentByName) text += " " + std::to_string(count) + " " + name + ",";
        text.back() = '.';
        LogInfo(text);
    }
    static void Count(const Object& object, Counts& counts) {
        const PooledObject* const pooled = FindComponent<PooledObject>(object);
        if (pooled && !pooled->isTaken) return;
        ++counts.objects;
        if (pooled) {
            ++counts.lent;
            ++counts.lentByName[object.Name()];
        }
        for (const Object* const child : object.Children()) Count(*child, counts);
    }
};

}  // namespace Vontra::Zan::Mission::Pool
