#include "core/Manager.h"
#include "player/IPlayerManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "world/district/IDistrictManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::StandIns {

/// There is no player yet: his place is the middle of the city.
class PlayerManager final : public Component, public virtual IPlayerManager {
    COMPONENT()
    Vec3 GetPlayerPosition() const override { return {}; }
};

/// There are no quests yet.
class QuestManager final : public Component, public virtual IQuestManager {
    COMPONENT()
    const Quest* GetCurrentQuest() const override { return nullptr; }
};

/// The city has one sector.
class SectorManager final : public Component, public virtual ISectorManager {
    COMPONENT()
    int GetSector(Vec3) const override { return 0; }
};

/// The player is at home everywhere.
class DistrictManager final : public Component, public virtual IDistrictManager {
    COMPONENT()
    std::string GetAreaForSector(int, Vec3) const override { return "Home"; }
};

}  // namespace Vontra::StandIns
