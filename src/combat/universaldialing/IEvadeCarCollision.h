#pragma once

#include "combat/universaldialing/IDialableManager.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::NPC {

class IEvadeCarCollision : public virtual IDialableManager {
public:
    /// A car comes, and goes that way.
    virtual void JumpAside(int id, Vec3 dangerDirection, bool forceJump) = 0;
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
