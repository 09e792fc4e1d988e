#include <algorithm>

#include "core/Manager.h"
#include "progression/buildings/BuildingNames.h"
#include "progression/buildings/IBuildingAnalytics.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Global::Buildings {

namespace {

struct IncomeAnalyticsEvent {
    int FIELD(IncomeNumber, 1, nullptr, {1, 1e6});  ///< it is sent at that one
    AnalyticsEventType FIELD(EventType);
};
struct BuildAnalyticsEvent {
    Buildings::BuildingType FIELD_AS(BuildingType, "BuildingType");
    std::string FIELD(Area, "", "Areas");
    AnalyticsEventType FIELD(EventType);                     ///< his first one there
    AnalyticsEventType FIELD(EventTypeForAllAreaBuildings);  ///< and the last
};

}  // namespace

class BuildingAnalytics final : public Component, public virtual IBuildingAnalytics {
    COMPONENT()

    std::vector<IncomeAnalyticsEvent> FIELD(incomeAnalyticsEvents);
    std::vector<BuildAnalyticsEvent> FIELD(buildAnalyticsEvents);

    Inject<IAnalyticsManager> analyticsManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IBuildings> buildings;

    /// Everybody has that one.
    static bool IsIgnored(const Building& building) { return building.Name() == BuildngNames::HomeVanBurger; }

    void IncomeCollected(const Building& building) override {
        if (IsIgnored(building)) return;
        const int number = preferenceManager->LoadValue("CollectIncomeNumber", 0) + 1;
        preferenceManager->SaveValue("CollectIncomeNumber", number);
        const auto found = std::ranges::find(incomeAnalyticsEvents, number, &IncomeAnalyticsEvent::IncomeNumber);
        if (found != incomeAnalyticsEvents.end()) analyticsManager->SendEvent(found->EventType);
    }
    void UpgradeStarted(const Building& building) override {
        if (IsIgnored(building) || building.IsBuilt()) return;
        const auto found = std::ranges::find_if(buildAnalyticsEvents, [&](const BuildAnalyticsEvent& each) {
            return each.BuildingType == building.Info->GetBuildingType() && each.Area == building.Info->areaOwn;
        });
        if (found == buildAnalyticsEvents.end()) return;
        const std::string key = ToText(found->EventType) + "SendedEvent";
        if (!preferenceManager->LoadValue(key, false)) {
            analyticsManager->SendEvent(found->EventType);
            preferenceManager->SaveValue(key, true);
        }
        const bool areMoreToBuild = std::ranges::any_of(buildings->All(), [&](const auto& other) {
            return !IsIgnored(*other) && other->Info->areaOwn == found->Area &&
                   other->Info->GetBuildingType() == found->BuildingType && !other->IsBuilt() && !other->IsUpgrading();
        });
        if (!areMoreToBuild) analyticsManager->SendEvent(found->EventTypeForAllAreaBuildings);
    }
};

}  // namespace Vontra::Zan::Global::Buildings
