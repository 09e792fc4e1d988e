#pragma once

#include "combat/universaldialing/DamageType.h"
#include "combat/universaldialing/IDialableManager.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::VoidZone {

class IVoidZoneReactable : public virtual IDialableManager {
public:
    /// It stands in an area that hurts.
    virtual void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType, Vec3 closestPoint,
                               bool dropToRagdoll, Vec3 hitForce) = 0;
};

}  // namespace Vontra::Zan::Mission::VoidZone

namespace Vontra {
using namespace Zan::Mission::VoidZone;
}
