#pragma once

#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Actor::SelfieStickActor {

class ISelfieStickPlayerActor : public virtual IPlayerActor {};

}  // namespace Vontra::Zan::Mission::Actor::SelfieStickActor

namespace Vontra {
using namespace Zan::Mission::Actor::SelfieStickActor;
}
