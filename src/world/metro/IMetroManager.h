#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::Metro {

/// Takes the player from any of its stations to any other.
class IMetroManager : public virtual IBean {
public:
    /// He has chosen that one on its map. A station that there isn't is the one that he came in by.
    virtual void OnChangeStation(int stationId) = 0;
};

}  // namespace Vontra::Zan::Mission::Metro

namespace Vontra {
using namespace Zan::Mission::Metro;
}
