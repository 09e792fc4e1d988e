#include "core/Manager.h"
#include "world/staticcolliders/IStaticColliderManager.h"

namespace Vontra::StandIns {

/// Nothing can be climbed.
class StaticColliderManager final : public Component, public virtual IStaticColliderManager {
    COMPONENT()

    bool ColliderIsStatic(const Collider&) const override { return false; }
};

}  // namespace Vontra::StandIns
