#pragma once

#include <optional>
#include <string>

#include "core/container/Bean.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Quat.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {
struct BossTaskInfoContainer;
}

namespace Vontra::Zan::Mission::Boss {

/// What a camera wants to know that films a boss.
struct BossFace {
    Vec3 place;
    Vec3 front;      ///< from where it is seen
    float size = 1;  ///< of a person's
};

/// Giants with a health bar of their own. For an id that no boss has, nothing happens, and places are zero.
class IBossManager : public virtual IBean, public virtual ICheckID {
public:
    /// The new boss's id.
    virtual int SpawnBoss(const std::string& bossName, Vec3 position, Quat rotation,
                          const QuestManager::Tasks::BossTaskInfoContainer& infoContainer) = 0;
    virtual void RemoveBoss(int id) = 0;
    /// A hidden one waits.
    virtual void ToggleBoss(int id, bool status) = 0;
    virtual void TeleportBoss(int id, Vec3 position, Quat rotation) = 0;
    virtual Vec3 GetBossPosition(int id) const = 0;
    virtual Vec3 GetBossMarkOffset(int id) const = 0;  ///< of the boss's mark on the screen
    virtual bool IsBossAlive(int id) const = 0;
    virtual std::string GetBossMood(int id) const = 0;    ///< the state that the boss's mind is in
    virtual int GetNearestBoss(Vec3 position) const = 0;  ///< of those that live; -1: there is none
    /// Also of who lies there, beaten. Nothing: nobody is to be seen.
    virtual std::optional<BossFace> GetNearestFace(Vec3 position) const = 0;
};

}  // namespace Vontra::Zan::Mission::Boss

namespace Vontra {
using namespace Zan::Mission::Boss;
}
