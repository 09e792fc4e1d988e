#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::PlayerShoot {

ENUM(BodyPartType, Body = 0, Head = 1)

}  // namespace Vontra::Zan::Mission::PlayerShoot

namespace Vontra {
using namespace Zan::Mission::PlayerShoot;
}
