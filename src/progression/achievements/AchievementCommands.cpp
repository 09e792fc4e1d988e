#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "progression/achievements/IAchievementProgress.h"

namespace Vontra::Zan::Global::Achievements {

/// What scripts can ask of achievements: `counted UseJumper 2` fails when he has done less of it; alone it tells all
/// that he has done.
class AchievementCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IAchievementProgress> achievementProgress;

    void PostResolved() override {
        Add("counted", [this](ScriptWords& words) {
            if (!words.Any()) return TellAll();
            const std::string type = words.Text();
            const float wanted = words.Any() ? words.Number() : 1;
            for (const BaseAchievement& each : achievementProgress->GetAchievements()) {
                if (ToText(each.GetAchievementType()) != type) continue;
                if (each.GetCurrentRate() >= wanted) return;
                throw ScriptError(type + " is at " + std::to_string(each.GetCurrentRate()));
            }
            throw ScriptError("nobody counts \"" + type + "\"");
        });
    }
    void TellAll() const {
        for (const BaseAchievement& each : achievementProgress->GetAchievements()) {
            if (each.GetCurrentRate() == 0) continue;
            LogInfo("counted: " + std::string(ToText(each.GetAchievementType())) + " " +
                    std::to_string(each.GetCurrentRate()));
        }
    }
};

}  // namespace Vontra::Zan::Global::Achievements
