#pragma once

#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Actor::SkateBoardActor {

class ISkateBoardPlayerActor : public virtual IPlayerActor {};

}  // namespace Vontra::Zan::Mission::Actor::SkateBoardActor

namespace Vontra {
using namespace Zan::Mission::Actor::SkateBoardActor;
}
