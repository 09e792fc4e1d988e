#pragma once

#include "services/items/CurrencyPrice.h"
#include "ui/map/AreaBuildingInfo.h"
#include "ui/map/BuildingState.h"
#include "world/map/IBaseMapInfo.h"

namespace Vontra::Zan::Global::Map {

/// A house that the player owns, or can own.
struct IBuildingMapInfo : IBaseMapInfo {
    static constexpr float NoTimer = -1;

    Buildings::BuildingState BuildingState{};
    std::string AreaTitle;    ///< has to be his first
    float Time = NoTimer;     ///< s, left of what is being built, or until there is money
    bool Claimed = false;     ///< it is his
    bool CanUpgrade = false;  ///< or be built

    int UpgradePrice = 0;
    std::string UpgradePriceCurrencySprite;
    int SkipUpgradePrice = 0;
    std::string SkipUpgradeCurrencySprite;
    bool CanReduceUpgradeTimeForADS = false, CanReduceUpgradeTimeForVIP = false;
    float ReduceForADSTimeValue = 0, ReduceForVIPTimeValue = 0;  ///< s
};

/// One that earns.
struct PropertyBuildingMapInfo final : IBuildingMapInfo {
    bool CollectReady = false;
    int SkipCollectTimerPrice = 0;
    std::string SkipCollectTimerCurrencyIcon;
    int IncomeCount = 0;        ///< each time; of the first level while it isn't built
    float IncomeDeltaTime = 0;  ///< s
    std::string IncomeCurrencySprite;
    int NextLvlIncomeCount = 0;
    float NextLvlIncomeDeltaTime = 0;  ///< s
    std::string NextLvlIncomeCurrencySprite;
};

/// Who sells in a building.
struct MascotMapInfo {
    std::string Mascot;  ///< his key
    std::string MascotName, MascotIcon;
    int NewItemsCount = 0;
};

/// A level that a building has to grow by first.
struct MechanicBuildingDependencyMapInfo {
    int BuildingID = 0;
    std::string Icon;
    bool IconWithBack = false;
    Color BackColor;
    Buildings::CurrencyPrice CurrencyPrice;
    float TimeToUpgrade = 0;   ///< s
    bool IsNeedBuild = false;  ///< it isn't his yet
};

/// One where somebody sells, where he lives, or where his vehicles stand.
struct MechanicBuildingMapInfo final : IBuildingMapInfo {
    std::vector<MascotMapInfo> MascotMapInfos;
    std::vector<GarageSlotInfo> GarageSlotInfos;

    // With the next level.
    std::vector<MascotMapInfo> NextLevelMascotMapInfos;
    std::vector<GarageSlotInfo> NextLevelGarageSlotInfos;
    std::vector<MechanicBuildingDependencyMapInfo> DependencyBuildings;  ///< its own level is the last one
    std::vector<Buildings::CurrencyPrice> SummUpgradePrices;
    float SummUpgradeTime = 0;  ///< s
    bool CanStartMultipleUpgrade = false;
};

}  // namespace Vontra::Zan::Global::Map

namespace Vontra {
using namespace Zan::Global::Map;
}
