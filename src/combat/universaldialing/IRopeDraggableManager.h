#pragma once

#include "combat/universaldialing/IEntityProcessor.h"
#include "engine/math/Vec3.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::Ability::Rope {

class IRopeDraggableManager : public virtual IEntityProcessor {
public:
    /// Pulls it. Returns what the rope holds on to; null: nothing.
    virtual Object* Drag(int id, Vec3 direction, float force) = 0;
};

}  // namespace Vontra::Zan::Mission::Ability::Rope

namespace Vontra {
using namespace Zan::Mission::Ability::Rope;
}
