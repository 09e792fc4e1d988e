#pragma once

#include "devtools/cheats/ICheatImplementation.h"

namespace Vontra::Zan::Common::Cheat {

/// What players get.
class ReleaseCheatImplementation final : public ICheatImplementation {
    bool IsCheatActive() const override { return false; }
    void FreezeHp(bool) override {}
    void FreezeStamina(bool) override {}
    void ToggleInfinityAmmo(bool) override {}
    void GiveMoney(int) override {}
    void GiveGems(int) override {}
    void GiveSP(int) override {}
    void AddLevelToAllMechanics() override {}
    void Teleport(engine::Vec3) override {}
    void CompleteQuest() override {}
    void FailQuest() override {}
    void ResetCriminalPoints() override {}
    void AddCriminalPoints() override {}
    void ClaimAllAreas() override {}
    void ClaimOneArea() override {}
    void GiveReputation(int) override {}
    void OpenConsole() override {}
    void ToggleGUIConsoleButton(bool) override {}
};

}  // namespace Vontra::Zan::Common::Cheat
