#pragma once

#include <string>

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::District {

class IDistrictManager : public virtual IBean {
public:
    /// Whose part of the city that is: "Home", "Ghetto" ...
    virtual std::string GetAreaForSector(int sector, Vec3 position) const = 0;
};

}  // namespace Vontra::Zan::Mission::District

namespace Vontra {
using namespace Zan::Mission::District;
}
