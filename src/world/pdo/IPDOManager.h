#pragma once

#include <vector>

#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IDynamicObjectHolder.h"
#include "engine/base/Tracked.h"

namespace Vontra::Zan::Mission::PDOManager {

class PseudoDynamicObject;

/// Owns all that stands about and gives way: lamps, bins, fences, barrels, gates, chests.
class IPDOManager : public virtual ICollisionEnterManager, public virtual IDynamicObjectHolder {
public:
    virtual void AddPDOs(const std::vector<Ref<PseudoDynamicObject>>& pdos) = 0;
    /// And destroys them.
    virtual void RemoveDPOs(const std::vector<Ref<PseudoDynamicObject>>& pdos) = 0;
};

}  // namespace Vontra::Zan::Mission::PDOManager

namespace Vontra {
using namespace Zan::Mission::PDOManager;
}
