#pragma once

#include "combat/universaldialing/IDialableManager.h"

namespace engine {
struct Collision;
}

namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter {

class ICollisionEnterManager : public virtual IDialableManager {
public:
    /// The thing bumps into another one. Told once a physics step for each of the others.
    virtual void CollisionEnter(int ownerID, int otherID, const Collision& collision) = 0;
};

}  // namespace Vontra::Zan::Mission::UniversalDialing::CollisionEnter

namespace Vontra {
using namespace Zan::Mission::UniversalDialing::CollisionEnter;
}
