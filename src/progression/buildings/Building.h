#pragma once

#include "engine/base/DateTime.h"
#include "progression/buildings/BuildingInfo.h"
#include "progression/buildings/BuildingObject.h"
#include "ui/map/BuildingState.h"
#include "world/map/SpecialMapIconInfo.h"

namespace Vontra::Zan::Global::Buildings {

/// How far the player has got with a building.
struct Building {
    static constexpr int NoUpgrade = -1;

    int ID = 0;  ///< of its mark
    const BuildingInfo* Info = nullptr;
    int CurrentLevel = BuildingInfo::NotBuilt;
    BuildingState CurrentState{};
    DateTime StartUpgradeTime;  ///< by the server's clock; the smallest one: nothing is done there
    int LevelToUpgrade = NoUpgrade;
    DateTime LastCollectTime;  ///< the same clock: since when it earns
    DateTime LastReduceTime;   ///< of the last advert
    bool IsLocked = false;
    SpecialMapIconInfo Mark;
    Ref<BuildingObject> Object;  ///< null while its part of the city isn't there

    const std::string& Name() const { return Info->GetName(); }
    bool IsBuilt() const { return CurrentLevel >= 0; }
    bool IsUpgrading() const { return CurrentState == BuildingState::ProcessUpgrade; }
    bool CanUpgrade() const { return CurrentState == BuildingState::Idle && CurrentLevel < Info->MaxLevel(); }
    const BuildingLevelInfo& NextLevelInfo() const { return Info->LevelInfo(CurrentLevel + 1); }

    /// Null for one that earns nothing.
    const PropertyBuildingInfo* AsProperty() const { return dynamic_cast<const PropertyBuildingInfo*>(Info); }
    const MechanicBuildingInfo* AsMechanic() const { return dynamic_cast<const MechanicBuildingInfo*>(Info); }
    /// What it earns now; null until it does.
    const PropertyBuildingLevelInfo* Income() const {
        const PropertyBuildingInfo* const property = AsProperty();
        return property && IsBuilt() ? &property->LevelInfo(CurrentLevel) : nullptr;
    }
};

}  // namespace Vontra::Zan::Global::Buildings

namespace Vontra {
using namespace Zan::Global::Buildings;
}
