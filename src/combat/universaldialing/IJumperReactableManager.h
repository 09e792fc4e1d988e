#pragma once

#include "combat/universaldialing/IDialableManager.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Jumper {

class IJumperReactableManager : public virtual IDialableManager {
public:
    /// A jump pad throws it, by that change of speed in m/s.
    virtual void ApplyJumperForce(int id, Vec3 force) = 0;
};

}  // namespace Vontra::Zan::Mission::Jumper

namespace Vontra {
using namespace Zan::Mission::Jumper;
}
