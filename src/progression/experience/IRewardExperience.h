#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Experience {

/// Experience that he gets in the menu. Only missions know what it does, so it waits for the next one.
class IRewardExperience : public virtual IBean {
public:
    virtual void Add(int experience) = 0;
};

}  // namespace Vontra::Zan::Global::Experience

namespace Vontra {
using namespace Zan::Global::Experience;
}
