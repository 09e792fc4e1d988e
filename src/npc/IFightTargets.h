#pragma once

#include <vector>

#include "core/container/Bean.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::NPC {

/// A manager of people whom the player can strike.
class IFightTargets : public virtual IBean {
public:
    struct Target {
        int id;
        Object* transform;  ///< where that person stands now
    };
    /// All who live and have their feet on the ground.
    virtual std::vector<Target> GetPresentersForFight() const = 0;
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
