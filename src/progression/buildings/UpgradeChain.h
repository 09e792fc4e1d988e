#pragma once

#include "core/container/Inject.h"
#include "market/mechanics/IMechanicsManager.h"
#include "progression/buildings/IBuildings.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/CurrencyPrice.h"

namespace Vontra::Zan::Global::Buildings {

/// A building that has to grow as far as that level.
struct UpgradeStep {
    Buildings::Building* Building;
    int Level;
};

/// What a new level of a building takes: some need others to grow first, and then all are paid and built together.
class UpgradeChain {
public:
    /// The building itself comes last.
    std::vector<UpgradeStep> StepsTo(Building& building, int level) const;

    /// Of the next level. What is paid for already isn't paid again.
    CurrencyPrice PriceOf(Building& building) const;
    // Of a running upgrade.
    CurrencyPrice SkipPriceOf(Building& building) const;
    float DurationOf(Building& building) const;  ///< s, as if one waited for the other

    CurrencyPrice Price(const std::string& currency, int price) const;

private:
    Inject<IBuildings> buildings;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IDatabaseManager> databaseManager;
};

}  // namespace Vontra::Zan::Global::Buildings
