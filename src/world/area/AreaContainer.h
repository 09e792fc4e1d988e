#pragma once

#include "engine/base/DateTime.h"
#include "engine/data/Describe.h"
#include "services/preferences/SavedAs.h"
#include "world/area/AreaState.h"

namespace Vontra::Zan::Mission::Area {

/// How far the player has got in an area.
struct AreaContainer {
    std::string FIELD(Area);
    int FIELD(CurrentReputationValue);
    AreaState FIELD(State);
    DateTime FIELD(StartTimerTime, DateTime::Max());  ///< by the server's clock: since when it is being taken over
    bool FIELD(NeedStartTimer);                       ///< it is, but nobody knew what time it was
};
SAVED_AS(AreaContainer, "Vontra.Zan.Common.Area.AreaContainer")

}  // namespace Vontra::Zan::Mission::Area
