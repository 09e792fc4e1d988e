#pragma once

#include <vector>

#include "core/container/Bean.h"
#include "npc/NPCTarget.h"

namespace Vontra::Zan::Mission::NPC {

/// A manager of people whom others may attack.
class INPCTargetsSource : public virtual IBean {
public:
    /// Adds all who live.
    virtual void FillNPCTargetsList(std::vector<NPCTarget>& targetsList) const = 0;
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
