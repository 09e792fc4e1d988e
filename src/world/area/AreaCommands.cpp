#include "core/ScriptCommands.h"
#include "world/area/IAreaManager.h"

namespace Vontra::Zan::Mission::Area {

/// What scripts can do with areas: `reputation Ghetto 700` makes him known there, `capture Ghetto` begins to take it
/// over, `hurry Ghetto` pays for the rest of that, and `area Ghetto Green` fails unless it is in that state.
class AreaCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IAreaManager> areaManager;

    void PostResolved() override {
        Add("reputation", [this](ScriptWords& words) {
            const std::string area = words.Text();
            areaManager->ChangeAreaReputation(area, static_cast<int>(words.Number()));
        });
        Add("capture", [this](ScriptWords& words) { areaManager->LightGreenAreaUnlock(words.Text()); });
        Add("hurry", [this](ScriptWords& words) { areaManager->SkipTimer(areaManager->GetAreaID(words.Text())); });
        Add("area", [this](ScriptWords& words) {
            const std::string state = ToText(areaManager->GetAreaState(words.Text()));
            if (state != words.Text()) throw ScriptError("it is " + state);
        });
    }
};

}  // namespace Vontra::Zan::Mission::Area
