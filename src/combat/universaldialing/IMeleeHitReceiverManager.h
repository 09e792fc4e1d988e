#pragma once

#include "combat/universaldialing/DamageType.h"
#include "combat/universaldialing/IDialableManager.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::UniversalDialing::MeleeHitReceiver {

class IMeleeHitReceiverManager : public virtual IDialableManager {
public:
    virtual void HitMelee(int ownerID, int otherID, float damage, Vec3 hitPosition, Vec3 hitDirection,
                          DamageType damageType) = 0;
};

}  // namespace Vontra::Zan::Mission::UniversalDialing::MeleeHitReceiver

namespace Vontra {
using namespace Zan::Mission::UniversalDialing::MeleeHitReceiver;
}
