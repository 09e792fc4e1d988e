#pragma once

#include "player/actors/IPlayerActor.h"

namespace Vontra::Zan::Mission::Actor::ParachuteActor {

class IParachutePlayerActor : public virtual IPlayerActor {};

}  // namespace Vontra::Zan::Mission::Actor::ParachuteActor

namespace Vontra {
using namespace Zan::Mission::Actor::ParachuteActor;
}
