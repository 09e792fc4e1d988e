#pragma once

#include "combat/universaldialing/IEntityProcessor.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Ability::Kick {

class IKickableManager : public virtual IEntityProcessor {
public:
    virtual void Kick(int id, float damage, float force, Vec3 kickPos, Vec3 kickDir) = 0;
};

}  // namespace Vontra::Zan::Mission::Ability::Kick

namespace Vontra {
using namespace Zan::Mission::Ability::Kick;
}
