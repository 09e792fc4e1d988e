#pragma once

#include "combat/shoot/BodyPartType.h"
#include "combat/universaldialing/DamageType.h"
#include "combat/universaldialing/IDialableManager.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::UniversalDialing::HitReceiver {

class IHitReceiverManager : public virtual IDialableManager {
public:
    /// A shot, something thrown, or a moment of burning.
    virtual void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
                     BodyPartType bodyPartType) = 0;
    /// Asked right after a hit: whether the shooter is shown that it counted.
    virtual bool IsHitTargetLivelyAndNotDead(int targetID, Vec3 hitPos, Vec3 hitDir) = 0;
};

}  // namespace Vontra::Zan::Mission::UniversalDialing::HitReceiver

namespace Vontra {
using namespace Zan::Mission::UniversalDialing::HitReceiver;
}
