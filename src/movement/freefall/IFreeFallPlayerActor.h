#pragma once

#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Actor::FreeFallActor {

class IFreeFallPlayerActor : public virtual IPlayerActor {};

}  // namespace Vontra::Zan::Mission::Actor::FreeFallActor

namespace Vontra {
using namespace Zan::Mission::Actor::FreeFallActor;
}
