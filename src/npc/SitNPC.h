#pragma once

#include "engine/base/Tracked.h"
#include "npc/INPCPresenter.h"
#include "npc/SitPosition.h"

namespace Vontra::Zan::Mission::NPC {

/// Someone who sits in a vehicle.
struct SitNPC {
    SitPosition Seat{};
    Ref<INPCPresenter> Presenter;  ///< null: the seat is empty
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
