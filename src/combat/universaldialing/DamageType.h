#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::UniversalDialing::HitReceiver {

ENUM(DamageType, Simple = 0, Blunt = 100, Slice = 200, Fire = 300, Water = 400, Collision = 500, Energy = 600,
     Bullet = 700, Fall = 800)

}  // namespace Vontra::Zan::Mission::UniversalDialing::HitReceiver

namespace Vontra {
using namespace Zan::Mission::UniversalDialing::HitReceiver;
}
