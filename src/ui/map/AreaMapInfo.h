#pragma once

#include <memory>

#include "ui/map/AreaBuildingInfo.h"
#include "world/area/AreaInfo.h"
#include "world/map/IBaseMapInfo.h"

namespace Vontra::Zan::Global::Map {

/// A district.
struct AreaMapInfo : IBaseMapInfo {
    static constexpr float NoTimer = -1;

    Mission::Area::AreaState AreaState{};
    int Reputation = 0;
    int MaxReputation = 0;
    float Timer = NoTimer;  ///< s, until it is his
    int SkipPrice = 0;      ///< of that time
    std::string SkipPriceCurrencyIcon;
    std::vector<std::shared_ptr<IBaseMapInfo>> QuestsInArea;  ///< that take it over, or make him a name there
    std::vector<AreaBuildingInfo> BuildingInfos;
    std::vector<Mission::Area::GrayAreaHint> GrayAreaHints;  ///< in his language
};

}  // namespace Vontra::Zan::Global::Map
