#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Why a quest is lost. Each but `Other` has a text of its own, such as "QuestFailKey Died".
ENUM(QuestLoss, Other, Died, TimeOver, WentAway, LeftVehicle, VehicleDamaged, GotAway, ShotInstead, SomethingGone,
     ThingLeftBehind, GameLost)

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
