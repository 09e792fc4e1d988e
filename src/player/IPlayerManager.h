#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Player {

class IPlayerManager : public virtual IBean {
public:
    /// On foot or in a vehicle.
    virtual Vec3 GetPlayerPosition() const = 0;
    virtual bool IsAlive() const = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
