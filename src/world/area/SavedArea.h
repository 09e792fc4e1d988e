#pragma once

#include "services/preferences/IPreferenceManager.h"
#include "world/area/AreaContainer.h"
#include "world/area/AreaInfo.h"

namespace Vontra::Zan::Mission::Area {

/// How far the player has got there: also for who asks while no mission runs.
inline AreaContainer LoadArea(IPreferenceManager& preferences, const AreaInfo& info) {
    if (auto saved = preferences.LoadValue<AreaContainer>(info.GetName())) return *saved;
    AreaContainer fresh;
    fresh.Area = info.GetName();
    fresh.State = info.defaultState;
    return fresh;
}

}  // namespace Vontra::Zan::Mission::Area
