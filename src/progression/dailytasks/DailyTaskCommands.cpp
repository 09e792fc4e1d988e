#include <algorithm>

#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "progression/dailytasks/IDailyTasksManager.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Global::DailyTasks {

/// What scripts can do with the tasks of a day:
///     tasks OpenChest GetCopStar    makes these the first ones from the next `restart` on
///     task OpenChest 60             waits until he has done that, for at most so many seconds, and tells how long it
///                                   took since the one before; alone it tells what he has to do
class DailyTaskCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IPreferenceManager> preferenceManager;
    Inject<IDailyTasksManager> dailyTasksManager;

    double doneBefore = 0, end = 0;  // s, unscaled

    static constexpr const char* Names = "DailyTasksNames";

    void PostResolved() override {
        Add("tasks", [this](ScriptWords& words) {
            std::vector<std::string> names;
            while (words.Any()) names.push_back(words.Text());
            preferenceManager->SaveValue(Names, names);
        });
        Add("task", [this](ScriptWords& words) { return AwaitTask(words); });
    }
    CommandState AwaitTask(ScriptWords& words) {
        const std::string name = words.Text();
        const DailyTaskViewInfo task = Find(name);
        const std::string told = name + " (" + task.Description + " " + task.ProgressText + ")";
        if (!words.Any()) {
            LogInfo(told);
            return CommandState::Done;
        }
        const double now = GetTime().UnscaledNow();
        if (end == 0) end = now + words.Number();
        if (!task.IsFinished && now < end) return CommandState::Waiting;
        end = 0;
        if (!task.IsFinished) throw ScriptError(told + " isn't done");
        LogInfo(told + " took " + std::to_string(now - std::exchange(doneBefore, now)) + " s");
        return CommandState::Done;
    }
    DailyTaskViewInfo Find(const std::string& name) const {
        const auto names = preferenceManager->LoadValue(Names, std::vector<std::string>());
        const auto place = std::ranges::find(names, name) - names.begin();
        if (place >= dailyTasksManager->GetDailyTasksCount()) throw ScriptError("today there is no task " + name);
        return dailyTasksManager->GetDailyTaskViewInfoAtIndex(static_cast<int>(place));
    }
};

}  // namespace Vontra::Zan::Global::DailyTasks
