#include "progression/buildings/UpgradeChain.h"

#include "market/mechanics/MechanicInfo.h"

namespace Vontra::Zan::Global::Buildings {

std::vector<UpgradeStep> UpgradeChain::StepsTo(Building& building, int level) const {
    if (building.AsProperty()) return {{&building, level}};
    std::vector<UpgradeStep> steps;
    for (const auto& [name, needed] : mechanicsManager->GetBuildingUpgradeDependencies(building.Name(), level)) {
        steps.push_back({&buildings->Get(name), needed});
    }
    return steps;
}

CurrencyPrice UpgradeChain::PriceOf(Building& building) const {
    CurrencyPrice sum;
    for (const auto& [step, level] : StepsTo(building, building.CurrentLevel + 1)) {
        if (step->CurrentState == BuildingState::NotAvailable) continue;
        const int paid = step->IsUpgrading() ? step->LevelToUpgrade : step->CurrentLevel;
        for (int each = paid + 1; each <= level; ++each) {
            const BuildingLevelInfo& info = step->Info->LevelInfo(each);
            if (sum.Currency.empty()) sum.Currency = info.upgradePriceCurrency;
            sum.Price += info.upgradePrice;
        }
    }
    return Price(sum.Currency, sum.Price);
}

CurrencyPrice UpgradeChain::SkipPriceOf(Building& building) const {
    int price = 0;
    for (const auto& [step, level] : StepsTo(building, building.LevelToUpgrade)) {
        for (int each = step->CurrentLevel + 1; each <= step->LevelToUpgrade; ++each) {
            price += step->Info->LevelInfo(each).skipUpgradePrice;
        }
    }
    return Price(building.AsProperty() ? building.NextLevelInfo().skipUpgradeCurrency : Currencies::Gems, price);
}

float UpgradeChain::DurationOf(Building& building) const {
    float seconds = 0;
    for (const auto& [step, level] : StepsTo(building, building.LevelToUpgrade)) {
        for (int each = step->CurrentLevel + 1; each <= step->LevelToUpgrade; ++each) {
            seconds += step->Info->LevelInfo(each).upgradeTime;
        }
    }
    return seconds;
}

CurrencyPrice UpgradeChain::Price(const std::string& currency, int price) const {
    return {currency, price, databaseManager->GetInfo<IInfo>(currency).GetIcon()};
}

}  // namespace Vontra::Zan::Global::Buildings
