#include <algorithm>
#include <cmath>

#include "core/Manager.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Collider.h"
#include "engine/physics/LayerMask.h"
#include "world/sectormanager/ISectorManager.h"
#include "world/staticcolliders/IStaticColliderManager.h"

namespace Vontra::Zan::Mission::StaticColliders {

/// Keeps no lists: what a street is made of is known by its layer, and by having no body.
class StaticColliderManager final : public Component, public virtual IStaticColliderManager {
    COMPONENT()

    LayerMask FIELD(staticLayerMask);

    Inject<ISectorManager> sectorManager;

    bool ColliderIsStatic(const Collider& coll) const override {
        return coll.IsRunning() && !coll.IsTrigger() && staticLayerMask.Has(coll.Owner().Layer()) && !coll.GetBody() &&
               ReachesActiveSector(coll.WorldBounds());
    }
    /// A wall may be longer than a sector.
    bool ReachesActiveSector(const Bounds& bounds) const {
        const float half = sectorManager->GetSectorSize() / 2;
        return std::ranges::any_of(sectorManager->GetAllActiveSectors(), [&](int sector) {
            const Vec3 away = bounds.center - sectorManager->GetSectorCenter(sector);
            return std::fabs(away.x) <= bounds.half.x + half && std::fabs(away.z) <= bounds.half.z + half;
        });
    }
};

}  // namespace Vontra::Zan::Mission::StaticColliders
