#pragma once

#include "services/content/IInfo.h"
#include "services/items/Currencies.h"
#include "ui/map/BuildingType.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Global::Buildings {

/// What a level costs, and what is to be seen then. Levels count from 0, which is the building of it.
struct BuildingLevelInfo {
    std::string FIELD(interiorResourceName, "", "ResourceName");
    float FIELD(upgradeTime, 0, "s", {0, 1e7});
    int FIELD(upgradePrice, 0, nullptr, {0, 1e8});
    std::string FIELD(upgradePriceCurrency, Currencies::Money, "Currency");
    int FIELD(skipUpgradePrice, 0, nullptr, {0, 1e8});  ///< of the whole time
    std::string FIELD(skipUpgradeCurrency, Currencies::Gems, "Currency");
    float FIELD(reduceUpgradeTimeForADS, 0, "s", {0, 1e7});
    float FIELD(reduceUpgradeTimeForVIP, 0, "s", {0, 1e7});
};

struct PropertyBuildingLevelInfo : BuildingLevelInfo {
    std::string FIELD(incomeCurrencyType, Currencies::Money, "Currency");
    float FIELD(incomeTime, 3600, "s", {1, 1e7});
    int FIELD(incomePerTime, 0, nullptr, {0, 1e8});         ///< once, however long it waits
    int FIELD(skipIncomeTimerPrice, 0, nullptr, {0, 1e8});  ///< of the whole time
    std::string FIELD(skipIncomeTimerCurrency, Currencies::Gems, "Currency");
};

/// Room that a level adds to a garage.
struct GarageSlot {
    std::string FIELD(garageSlotName, "", "GarageSlots");
    int FIELD(number, 1, nullptr, {0, 100});
};

struct MechanicBuildingLevelInfo : BuildingLevelInfo {
    std::vector<GarageSlot> FIELD(garageSlots);
};

/// A house that the player can own.
struct BuildingInfo : IInfo {
    DECLARE_RECORD()
    static constexpr int NotBuilt = -1;

    std::string FIELD(nameKey, "", "Text");
    std::string FIELD(descriptionKey, "", "Text");
    std::string FIELD(iconSprite, "", "Drawing");
    std::string FIELD(areaOwn, "None", "Areas");  ///< it can be his once that is
    int FIELD(startLevel, NotBuilt, nullptr, {-1, 100});
    MapIconType FIELD(mapIconType);
    std::string FIELD(notBuildedObjectinteriorResourceName, "", "ResourceName");
    bool FIELD(isLocked);  ///< until a quest unlocks it

    virtual BuildingType GetBuildingType() const = 0;
    virtual int MaxLevel() const = 0;  ///< -1: it has no levels
    /// Throws for one that it doesn't have.
    virtual const BuildingLevelInfo& LevelInfo(int level) const = 0;

    std::string GetIcon() const override { return iconSprite; }
    std::string Complaint(const IDatabaseManager& others) const override;
};

/// One that pays income.
struct PropertyBuildingInfo final : BuildingInfo {
    DECLARE_RECORD()
    std::vector<PropertyBuildingLevelInfo> FIELD(levelsInfo);

    BuildingType GetBuildingType() const override { return BuildingType::Property; }
    int MaxLevel() const override { return static_cast<int>(levelsInfo.size()) - 1; }
    const PropertyBuildingLevelInfo& LevelInfo(int level) const override { return levelsInfo.at(level); }
};

/// One that opens parts of the game, or has room for vehicles.
struct MechanicBuildingInfo final : BuildingInfo {
    DECLARE_RECORD()
    std::vector<MechanicBuildingLevelInfo> FIELD(levelsInfo);
    std::string FIELD(secretMascot, "", "Mascots");  ///< who works there once he has been found
    bool FIELD(homeBuilding);                        ///< the player can live there
    int FIELD(homePriority);                         ///< he does in the highest; below 0: never

    BuildingType GetBuildingType() const override { return BuildingType::Mechanic; }
    int MaxLevel() const override { return static_cast<int>(levelsInfo.size()) - 1; }
    const MechanicBuildingLevelInfo& LevelInfo(int level) const override { return levelsInfo.at(level); }
};

}  // namespace Vontra::Zan::Global::Buildings

namespace Vontra {
using namespace Zan::Global::Buildings;
}
