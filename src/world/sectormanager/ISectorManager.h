#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::SectorManager {

/// The squares that the city is divided into.
class ISectorManager : public virtual IBean {
public:
    /// Throws for a place outside of the city.
    virtual int GetSector(Vec3 position) const = 0;
};

}  // namespace Vontra::Zan::Mission::SectorManager

namespace Vontra {
using namespace Zan::Mission::SectorManager;
}
