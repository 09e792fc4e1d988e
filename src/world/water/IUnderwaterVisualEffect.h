#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Water {

class IUnderwaterVisualEffect : public virtual IBean {
public:
    /// Colours what the player sees while his eyes are under water.
    virtual void ToggleUnderwaterEffect(bool status) = 0;
};

}  // namespace Vontra::Zan::Mission::Water

namespace Vontra {
using namespace Zan::Mission::Water;
}
