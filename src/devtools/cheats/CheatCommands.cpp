#include <functional>

#include "core/ScriptCommands.h"
#include "devtools/cheats/ICheatManager.h"
#include "engine/math/Random.h"
#include "engine/platform/device/Device.h"

namespace Vontra::Zan::Common::Cheat {

/// What scripts can do with cheats: `cheats` allows them from the next location on, as the program's option does,
/// `teleport 86 -22` puts him onto what stands there, and `cheats 200 7` uses one a frame, 200 times, drawn with
/// seed 7.
class CheatCommands final : public ScriptCommands {
    COMPONENT()

    Inject<ICheatManager> cheatManager;
    Inject<Device> device;

    int used = 0;
    Random draw;

    void PostResolved() override {
        Add("teleport", [this](ScriptWords& words) {
            const float x = words.Number();
            cheatManager->Teleport({x, 0, words.Number()});
        });
        Add("cheats", [this](ScriptWords& words) {
            device->isForDevelopers = true;
            if (!words.Any()) return CommandState::Done;
            const int count = static_cast<int>(words.Number());
            const auto seed = static_cast<uint64_t>(words.Number());
            if (used == 0) draw.Seed(seed);
            if (used == count) {
                used = 0;
                return CommandState::Done;
            }
            UseAny();
            ++used;
            return CommandState::Waiting;
        });
    }
    void UseAny() {
        constexpr float Reach = 450;  // m: the city, and some of what lies around it
        ICheatManager& cheats = *cheatManager;
        const bool isOn = draw.Range(0, 2) == 1;
        const int amount = draw.Range(1, 100);
        const Vec3 place{draw.Range(-Reach, Reach), 0, draw.Range(-Reach, Reach)};
        const std::function<void()> all[] = {
            [&] { cheats.FreezeHp(isOn); },
            [&] { cheats.FreezeStamina(isOn); },
            [&] { cheats.ToggleInfinityAmmo(isOn); },
            [&] { cheats.GiveMoney(amount); },
            [&] { cheats.GiveGems(amount); },
            [&] { cheats.GiveSP(amount); },
            [&] { cheats.AddLevelToAllMechanics(); },
            [&] { cheats.Teleport(place); },
            [&] { cheats.CompleteQuest(); },
            [&] { cheats.FailQuest(); },
            [&] { cheats.ResetCriminalPoints(); },
            [&] { cheats.AddCriminalPoints(); },
            [&] { cheats.ClaimAllAreas(); },
            [&] { cheats.ClaimOneArea(); },
            [&] { cheats.GiveReputation(amount); },
            [&] { cheats.OpenConsole(); },
            [&] { cheats.ToggleGUIConsoleButton(isOn); },
            [&] { cheats.SelectFpsDebugMode(amount % 4); },
        };
        all[draw.Range(0, static_cast<int>(std::size(all)))]();
    }
};

}  // namespace Vontra::Zan::Common::Cheat
