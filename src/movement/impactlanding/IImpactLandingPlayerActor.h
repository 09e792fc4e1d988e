#pragma once

#include "combat/explosion/ExplosionType.h"
#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Ability::ImpactLanding {

/// The player lands on one fist, and the ground gives way.
class IImpactLandingPlayerActor : public virtual IPlayerActor {
public:
    virtual void SetExplosionType(ExplosionType exType) = 0;
};

}  // namespace Vontra::Zan::Mission::Ability::ImpactLanding

namespace Vontra {
using namespace Zan::Mission::Ability::ImpactLanding;
}
