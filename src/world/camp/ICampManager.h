#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Camp {

/// Where gangs live.
class ICampManager : public virtual IBean {
public:
    /// Nobody minds that he shoots there.
    virtual bool IsPlayerFightInCamp() const = 0;
};

}  // namespace Vontra::Zan::Mission::Camp

namespace Vontra {
using namespace Zan::Mission::Camp;
}
