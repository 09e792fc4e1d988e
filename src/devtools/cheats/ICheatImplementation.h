#pragma once

#include "engine/math/Vec3.h"

namespace Vontra::Zan::Common::Cheat {

/// Shortcuts for who builds the game. What can only be done in a mission does nothing without one.
class ICheatImplementation {
public:
    virtual ~ICheatImplementation() = default;

    /// Screens show ways to the cheats.
    virtual bool IsCheatActive() const = 0;

    virtual void FreezeHp(bool isFreeze) = 0;
    virtual void FreezeStamina(bool isFreeze) = 0;
    virtual void ToggleInfinityAmmo(bool status) = 0;

    virtual void GiveMoney(int amount) = 0;
    virtual void GiveGems(int amount) = 0;
    virtual void GiveSP(int amount) = 0;  ///< skill points
    virtual void AddLevelToAllMechanics() = 0;

    /// Onto what stands there, however high the given place is.
    virtual void Teleport(engine::Vec3 position) = 0;

    virtual void CompleteQuest() = 0;
    virtual void FailQuest() = 0;

    virtual void ResetCriminalPoints() = 0;
    virtual void AddCriminalPoints() = 0;  ///< as many as another star needs

    virtual void ClaimAllAreas() = 0;
    /// The first one that he can take now; the next ones open, as they do when he takes it himself.
    virtual void ClaimOneArea() = 0;
    virtual void GiveReputation(int amount) = 0;  ///< in the same one

    virtual void OpenConsole() = 0;
    virtual void ToggleGUIConsoleButton(bool state) = 0;
};

}  // namespace Vontra::Zan::Common::Cheat

namespace Vontra {
using namespace Zan::Common::Cheat;
}
