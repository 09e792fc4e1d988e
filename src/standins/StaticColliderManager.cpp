#include "core/Manager.h"
#include "engine/physics/Collider.h"
#include "world/staticcolliders/IStaticColliderManager.h"

namespace Vontra::StandIns {

/// All that stands still can be climbed.
class StaticColliderManager final : public Component, public virtual IStaticColliderManager {
    COMPONENT()

    bool ColliderIsStatic(const Collider& coll) const override { return !coll.GetBody(); }
};

}  // namespace Vontra::StandIns
