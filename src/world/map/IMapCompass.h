#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Map {

/// Turns as the player looks round.
class IMapCompass : public virtual IBean {
public:
    virtual void SetMapRotation(float degrees) = 0;
};

}  // namespace Vontra::Zan::Mission::Map

namespace Vontra {
using namespace Zan::Mission::Map;
}
