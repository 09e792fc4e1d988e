#pragma once

#include <optional>
#include <string>

#include "core/container/Inject.h"
#include "devtools/cheats/ICheatImplementation.h"
#include "devtools/console/IConsoleManager.h"
#include "engine/physics/Physics.h"
#include "market/mechanics/IMechanicsManager.h"
#include "npc/police/IPoliceManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/storage/IStorageManager.h"
#include "world/area/IAreaManager.h"
#include "world/locationlimiter/ILocationLimiterManager.h"

namespace Vontra::Zan::Common::Cheat {

/// Cheats that work.
class DefaultCheatImplementation final : public ICheatImplementation {
public:
    /// Who teleports can land on what is in these layers.
    explicit DefaultCheatImplementation(const LayerMask& teleportLayerMask) : teleportLayerMask(teleportLayerMask) {}

    bool IsCheatActive() const override { return true; }
    void FreezeHp(bool isFreeze) override;
    void FreezeStamina(bool isFreeze) override;
    void ToggleInfinityAmmo(bool status) override;
    void GiveMoney(int amount) override;
    void GiveGems(int amount) override;
    void GiveSP(int amount) override;
    void AddLevelToAllMechanics() override;
    void Teleport(Vec3 position) override;
    void CompleteQuest() override;
    void FailQuest() override;
    void ResetCriminalPoints() override;
    void AddCriminalPoints() override;
    void ClaimAllAreas() override;
    void ClaimOneArea() override;
    void GiveReputation(int amount) override;
    void OpenConsole() override;
    void ToggleGUIConsoleButton(bool state) override;

    /// More of the city is there: the house on whose roof he wanted to be may have come with it.
    void LandAgain();

private:
    static constexpr float VeryHighYValue = 1000;  // m, above all roofs

    std::optional<Vec3> FindGround(Vec3 position) const;
    std::optional<std::string> FindGrayArea() const;

    const LayerMask& teleportLayerMask;

    Inject<Physics> physics;
    Inject<IDatabaseManager> databaseManager;
    Inject<Global::Storage::IStorageManager> storageManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IConsoleManager> consoleManager;
    InjectMission<IPlayerManager> playerManager;
    InjectMission<IQuestManager> questManager;
    InjectMission<IPoliceManager> policeManager;
    InjectMission<IInventoryManager> inventoryManager;
    InjectMission<IAreaManager> areaManager;
    InjectMission<ILocationLimiterManager> locationLimiterManager;

    std::optional<Vec3> landing;  // where he was put last
};

}  // namespace Vontra::Zan::Common::Cheat
