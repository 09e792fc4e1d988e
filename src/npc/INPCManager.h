#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::NPC {

/// People who think.
class INPCManager : public virtual IBean {
public:
    virtual void RemoveAllNotQuestActorNPC() = 0;
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
