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
        ICheatManager& cheats = *cheatManager;
        const bool isOn = draw.Range(0, 2) == 1;
        const int amount = draw.Range(1, 100);
        constexpr float reach = 900;  // m
        switch (draw.Range(0, 18)) {
            case 0:
                return cheats.FreezeHp(isOn);
            case 1:
                return cheats.FreezeStamina(isOn);
            case 2:
                return cheats.ToggleInfinityAmmo(isOn);
            case 3:
                return cheats.GiveMoney(amount);
            case 4:
                return cheats.GiveGems(amount);
            case 5:
                return cheats.GiveSP(amount);
            case 6:
                return cheats.AddLevelToAllMechanics();
            case 7:
                return cheats.Teleport({draw.Range(-reach, reach), 0, draw.Range(-reach, reach)});
            case 8:
                return cheats.CompleteQuest();
            case 9:
                return cheats.FailQuest();
            case 10:
                return cheats.ResetCriminalPoints();
            case 11:
                return cheats.AddCriminalPoints();
            case 12:
                return cheats.ClaimAllAreas();
            case 13:
                return cheats.ClaimOneArea();
            case 14:
                return cheats.GiveReputation(amount);
            case 15:
                return cheats.OpenConsole();
            case 16:
                return cheats.ToggleGUIConsoleButton(isOn);
            default:
                return cheats.SelectFpsDebugMode(amount % 4);
        }
    }
};

}  // namespace Vontra::Zan::Common::Cheat
