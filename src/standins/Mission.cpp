#include "core/Manager.h"
#include "engine/objects/Scene.h"
#include "player/IPlayerManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "world/district/IDistrictManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::StandIns {

/// There is no player yet: he is where the camera walks, if the mission has one.
class PlayerManager final : public Component, public virtual IPlayerManager {
    COMPONENT()
    Vec3 GetPlayerPosition() const override {
        const Object* const camera = Owner().GetScene().Find("Player");
        return camera ? camera->Pose().Position() : Vec3();
    }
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
