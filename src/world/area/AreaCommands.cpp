#include "core/Manager.h"
#include "engine/app/ScriptPlayer.h"
#include "engine/objects/World.h"
#include "world/area/IAreaManager.h"

namespace Vontra::Zan::Mission::Area {

/// What scripts can do with areas: `reputation Ghetto 700` makes him known there, `capture Ghetto` begins to take it
/// over, and `area Ghetto Green` fails unless it is in that state.
class AreaCommands final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IAreaManager> areaManager;

    void PostResolved() override {
        Add("reputation", [this](ScriptWords& words) {
            const std::string area = words.Text();
            areaManager->ChangeAreaReputation(area, static_cast<int>(words.Number()));
        });
        Add("capture", [this](ScriptWords& words) { areaManager->LightGreenAreaUnlock(words.Text()); });
        Add("area", [this](ScriptWords& words) {
            const std::string state = ToText(areaManager->GetAreaState(words.Text()));
            if (state != words.Text()) throw ScriptError("it is " + state);
        });
    }
    template <class Use>
    void Add(const char* name, Use use) {
        ScriptPlayer* const player = GetWorld().Find<ScriptPlayer>();
        if (!player) return;
        player->Add(name, [self = Ref<AreaCommands>(this), use](ScriptWords words) {
            if (!self) throw ScriptError("there is no mission");
            use(words);
            return CommandState::Done;
        });
    }
};

}  // namespace Vontra::Zan::Mission::Area
