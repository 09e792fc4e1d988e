#pragma once

#include "combat/universaldialing/IDialableManager.h"
#include "engine/math/Vec3.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::Ability::Telekinesis {

class ITelekinesisReactable : public virtual IDialableManager {
public:
    virtual void Grab(int id, Vec3 velocity) = 0;
    virtual void GrabEnd(int id) = 0;
    /// What is held; null: nothing.
    virtual Object* GetTransformForGrab(int id) = 0;
    /// Whether it is in the air now, and whom it hits is hit by him.
    virtual bool IsWielded(int) const { return false; }
};

}  // namespace Vontra::Zan::Mission::Ability::Telekinesis

namespace Vontra {
using namespace Zan::Mission::Ability::Telekinesis;
}
