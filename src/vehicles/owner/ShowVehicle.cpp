#include "vehicles/owner/ShowVehicle.h"

#include "engine/base/Log.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleStatus.h"

namespace Vontra::Zan::Mission::Vehicle {

IVehiclePresenter* ShowVehicle(IPoolManager& poolManager, const Template& presenter, const VehicleStatus& status,
                               const Template& model) {
    IVehiclePresenter* shown = nullptr;
    bool isShown = false;
    RunLogged("vehicle " + std::to_string(status.VehicleID) + " can't be shown", [&] {
        shown = poolManager.GetFromPool<IVehiclePresenter>(presenter);
        shown->Setup(model, status.CurrentVehiclePalette,
                     status.Info->mass, status.VehicleID);
        status.RestoreData(*shown);
        isShown = true;
    });
    if (isShown) return shown;
    if (shown) poolManager.ReturnToPool(&shown->GetRootGameObject());
    return nullptr;
}
IVehiclePresenter* ShowVehicle(IPoolManager& poolManager, const Template& presenter, const VehicleStatus& status) {
    return ShowVehicle(poolManager, presenter, status, status.Info->model);
}

}  // namespace Vontra::Zan::Mission::Vehicle
