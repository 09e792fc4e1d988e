#pragma once

#include "combat/universaldialing/IDialableManager.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Battlefield {

class IBattlefieldReact : public virtual IDialableManager {
public:
    /// It is where people fight. `idIsMemberBf`: it is one of them.
    virtual void IDInBattlefield(int objID, int bfID, bool idIsMemberBf, Vec3 bfCenter, float bfRadius) = 0;
};

}  // namespace Vontra::Zan::Mission::Battlefield

namespace Vontra {
using namespace Zan::Mission::Battlefield;
}
