#pragma once

#include "combat/universaldialing/DamageType.h"
#include "combat/universaldialing/IDialableManager.h"
#include "engine/physics/Body.h"

namespace Vontra::Zan::Mission::Explosion {

class IExplodableManager : public virtual IDialableManager {
public:
    virtual void Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                         DamageType damageType, float force, ForceMode applyForceMode) = 0;
    /// Whether the damage comes a little after the push.
    virtual bool NeedDefferedExplodeDamage() const = 0;
};

}  // namespace Vontra::Zan::Mission::Explosion

namespace Vontra {
using namespace Zan::Mission::Explosion;
}
