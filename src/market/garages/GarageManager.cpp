#include "core/Manager.h"
#include "market/garages/GarageInfo.h"
#include "market/garages/IGarageManager.h"
#include "progression/buildings/IBuildingManager.h"
#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Global::Market::Garages {

class GarageManager final : public Component, public virtual IGarageManager {
    COMPONENT()

    Inject<IDatabaseManager> databaseManager;
    Inject<IBuildingManager> buildingManager;

    int GetMaxVehiclesCountForGarage(const std::string& garageName) const override {
        return databaseManager->GetInfo<GarageInfo>(garageName).startSlotsCount +
               buildingManager->GetBuildingsGaragesSlotsCountByType(garageName);
    }
    std::string GetGarageIcon(const std::string& garageName) const override {
        return databaseManager->GetInfo<GarageInfo>(garageName).icon;
    }
};

}  // namespace Vontra::Zan::Global::Market::Garages
