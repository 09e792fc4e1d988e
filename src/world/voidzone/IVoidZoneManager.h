#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"
#include "world/voidzone/VoidZoneType.h"

namespace Vontra::Zan::Mission::VoidZone {

/// Areas that hurt whoever stands in them, for a while.
class IVoidZoneManager : public virtual IBean {
public:
    virtual void CreateRoundVoidZone(VoidZoneType type, int ownerID, Vec3 position, float radius) = 0;
};

}  // namespace Vontra::Zan::Mission::VoidZone

namespace Vontra {
using namespace Zan::Mission::VoidZone;
}
