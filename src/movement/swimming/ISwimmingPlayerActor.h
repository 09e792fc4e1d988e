#pragma once

#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Actor::SwimmingActor {

class ISwimmingPlayerActor : public virtual IPlayerActor {};

}  // namespace Vontra::Zan::Mission::Actor::SwimmingActor

namespace Vontra {
using namespace Zan::Mission::Actor::SwimmingActor;
}
