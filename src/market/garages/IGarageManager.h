#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Market::Garages {

class IGarageManager : public virtual IBean {
public:
    virtual int GetMaxVehiclesCountForGarage(const std::string& garageName) const = 0;
    virtual std::string GetGarageIcon(const std::string& garageName) const = 0;
};

}  // namespace Vontra::Zan::Global::Market::Garages

namespace Vontra {
using namespace Zan::Global::Market::Garages;
}
