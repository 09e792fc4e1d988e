#pragma once

#include "combat/fraction/FractionType.h"
#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::DangerArea {

/// Places that someone defends against the player merely because he is there.
class IDangerAreaManager : public virtual IBean {
public:
    /// Who holds the one that he was in last; Player when he never was in one.
    virtual FractionType GetActiveDangerAreaFraction() const = 0;
};

}  // namespace Vontra::Zan::Mission::DangerArea

namespace Vontra {
using namespace Zan::Mission::DangerArea;
}
