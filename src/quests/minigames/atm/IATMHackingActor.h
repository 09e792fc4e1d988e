#pragma once

#include "quests/minigames/IMiniGameActor.h"

namespace Vontra::Zan::Mission::MiniGame::ATMHacking {

class IATMHackingActor : public virtual IMiniGameActor {
public:
    virtual void HackingViewClosedByInput() = 0;
};

}  // namespace Vontra::Zan::Mission::MiniGame::ATMHacking

namespace Vontra {
using namespace Zan::Mission::MiniGame::ATMHacking;
}
