#pragma once

#include <vector>

#include "core/container/Bean.h"
#include "engine/data/Enum.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Battlefield {

ENUM(BfSourceType, PlayerPoliceAttention = 0, PlayerShoot = 1, PlayerShootHit = 2, NPCShoot = 3, Explosion = 4,
     PlayerInDangerArea = 5)

struct BattlefieldMemberInfo {
    int CreatorID = -1;
    BfSourceType SourceType{};
    Vec3 Position;
};

/// Where people fight.
class IBattlefieldManager : public virtual IBean {
public:
    virtual void RegisterSource(int creatorID, BfSourceType sourceType, Vec3 point, float radius) = 0;
    virtual std::vector<BattlefieldMemberInfo> GetBattlefieldMembers(int battlefieldID) const = 0;
    virtual void ResetAllBattlefields() = 0;
    virtual int GetBattlefieldsCount() const = 0;
};

}  // namespace Vontra::Zan::Mission::Battlefield

namespace Vontra {
using namespace Zan::Mission::Battlefield;
}
