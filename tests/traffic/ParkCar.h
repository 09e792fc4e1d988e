#pragma once

#include "core/container/GlobalContext.h"
#include "core/container/SceneContext.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Random.h"
#include "services/content/IDatabaseManager.h"
#include "traffic/cars/ITrafficManager.h"
#include "vehicles/owner/NewVehicle.h"
#include "vehicles/vehicle/VehicleInfo.h"

/// An empty car of the road traffic, which stays where it is put. Its id.
inline int ParkCar(engine::World& world, const std::string& name, engine::Vec3 place, float heading) {
    using namespace Vontra;
    auto& context = SceneContext::Instance(world);
    const auto& database = GlobalContext::Instance(world).GetBean<IDatabaseManager>();
    engine::Random chance;
    const int id = context.GetBean<IRuntimeGeneratorID>().GetUniqueID();
    auto status = Zan::Mission::Vehicle::NewVehicle(database.GetInfo<VehicleInfo>(name), id, database, chance);
    status->LastWorldPosition = place;
    status->LastWorldRotation = engine::Quat::Euler(0, heading, 0);
    status->RemovableInactiveSector = false;
    context.GetBean<ITrafficManager>().AddVehicleControl(std::move(status));
    return id;
}
