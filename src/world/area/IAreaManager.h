#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Area {

class IAreaManager : public virtual IBean {
public:
    /// 0 for "None".
    virtual int GetAreaReputation(const std::string& area) const = 0;
};

}  // namespace Vontra::Zan::Mission::Area

namespace Vontra {
using namespace Zan::Mission::Area;
}
