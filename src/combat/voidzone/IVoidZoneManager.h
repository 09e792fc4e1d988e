#pragma once

#include "combat/voidzone/VoidZoneType.h"
#include "core/container/Bean.h"
#include "engine/math/Quat.h"

namespace Vontra::Zan::Mission::VoidZone {

/// Areas that hurt whoever stands in them, for a while, but not who has made them.
class IVoidZoneManager : public virtual IBean {
public:
    virtual void CreateRoundVoidZone(int initiatorID, VoidZoneType type, Vec3 point, float radius) = 0;
    /// `size`: from side to side.
    virtual void CreateBoxVoidZone(int initiatorID, VoidZoneType type, Vec3 point, Quat rotation, Vec3 size) = 0;
    /// Hurts once, and leaves nothing behind.
    virtual void ProcessBoxZone(int initiatorID, VoidZoneType type, Vec3 point, Quat rotation, Vec3 size) = 0;
};

}  // namespace Vontra::Zan::Mission::VoidZone

namespace Vontra {
using namespace Zan::Mission::VoidZone;
}
