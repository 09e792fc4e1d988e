#pragma once

#include <vector>

#include "combat/explosion/ExplosionType.h"
#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace engine {
class Collider;
}

namespace Vontra::Zan::Mission::Explosion {

class IExplosionManager : public virtual IBean {
public:
    /// `initiatorID`: who has caused it; -1: nobody. What is ignored is neither hit nor gives cover.
    virtual void InitExplosion(int initiatorID, ExplosionType explosionType, Vec3 point,
                               const std::vector<Collider*>& ignoredColliders = {}) = 0;
};

}  // namespace Vontra::Zan::Mission::Explosion

namespace Vontra {
using namespace Zan::Mission::Explosion;
}
