#pragma once

#include "quests/minigames/IMiniGameActor.h"

namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill {

class ITreadmillActor : public virtual IMiniGameActor {};

}  // namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill

namespace Vontra {
using namespace Zan::Mission::MiniGame::TrainerTreadmill;
}
