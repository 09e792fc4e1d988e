#pragma once

#include <vector>

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::Player {

/// Whom the player can strike.
class IMeleeTargetManager : public virtual IBean {
public:
    virtual std::vector<int> GetTargetsInRange(Vec3 position, float distance) const = 0;
    virtual Object* GetTargetTransform(int id) const = 0;  ///< or null
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
