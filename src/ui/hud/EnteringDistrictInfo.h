#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/map/AreaBuildingInfo.h"
#include "world/area/AreaState.h"

namespace Vontra::Zan::Mission::Hud {

/// The district that the player comes into.
struct EnteringDistrictInfo {
    std::string DistrictName;
    std::string DistrictIcon;
    Area::AreaState AreaState{};
    Color AreaColor;
    std::function<void()> OnButtonClick;

    // While a gang can be driven out.
    bool ReadyToClaiming = false;
    int CurrentReputation = 0;
    int MaxReputation = 0;
    float AreaReputationProgress = 0;  ///< 0 to 1

    // While it is being taken over.
    bool Connected = false;  ///< the server's time is known
    float TimeLeftInSeconds = 0;

    std::vector<AreaBuildingInfo> BuildingInfos;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
