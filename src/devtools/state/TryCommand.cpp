#include "core/ScriptCommands.h"
#include "engine/base/Log.h"

namespace Vontra::Zan::Common::Cheat {

/// Lets scripts that play at random do what may be impossible just then: `try "quest won"` tells why, and goes on.
class TryCommand final : public ScriptCommands {
    COMPONENT()

    void PostResolved() override {
        Add("try", [this](ScriptWords& words) {
            const std::string line = words.Text();
            try {
                return GetWorld().Get<ScriptPlayer>().Use(line);
            } catch (const std::exception& reason) {
                LogInfo("can't " + line + ": " + reason.what());
                return CommandState::Done;
            }
        });
    }
};

}  // namespace Vontra::Zan::Common::Cheat
