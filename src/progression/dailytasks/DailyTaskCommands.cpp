#include "core/ScriptCommands.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Global::DailyTasks {

/// What scripts can do with the tasks of a day: `tasks OpenChest GetCopStar` makes these the first ones from the next
/// `restart` on.
class DailyTaskCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IPreferenceManager> preferenceManager;

    void PostResolved() override {
        Add("tasks", [this](ScriptWords& words) {
            std::vector<std::string> names;
            while (words.Any()) names.push_back(words.Text());
            preferenceManager->SaveValue("DailyTasksNames", names);
        });
    }
};

}  // namespace Vontra::Zan::Global::DailyTasks
