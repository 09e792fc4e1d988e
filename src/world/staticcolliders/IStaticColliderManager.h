#pragma once

#include "core/container/Bean.h"

namespace engine {
class Collider;
}

namespace Vontra::Zan::Mission::StaticColliders {

class IStaticColliderManager : public virtual IBean {
public:
    /// Whether it belongs to the houses and rocks near the player, which he can climb.
    virtual bool ColliderIsStatic(const Collider& coll) const = 0;
};

}  // namespace Vontra::Zan::Mission::StaticColliders

namespace Vontra {
using namespace Zan::Mission::StaticColliders;
}
