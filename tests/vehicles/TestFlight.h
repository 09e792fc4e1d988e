#pragma once

#include "tests/vehicles/TestDrive.h"
#include "vehicles/vehicle/IVehiclePresenter.h"

/// A vehicle that flies, above the same flat ground: `TestFlight<IAircraftPresenter>
/// flight("Vehicle/Special/Plane_1");`
template <class Presenter>
class TestFlight : public TestDrive {
public:
    explicit TestFlight(const std::string& vehicle, engine::Vec3 position = {}, engine::Window* window = nullptr)
        : TestDrive("Vehicle/CarSmall/1", {500, 0, 500}, 0, window) {
        using namespace Vontra;
        for (const auto& each : records) {
            if (each->GetName() == vehicle) record = dynamic_cast<const VehicleInfo*>(each.get());
        }
        const char* const kind = record->prototype == VehiclePrototype::Heli ? "Vehicle/Presenter/ComplexHelicopter"
                                                                             : "Vehicle/Presenter/ComplexPlane";
        flyer = pools.GetFromPool<Presenter>(test.world.GetTemplates().Get(kind));
        flyer->Setup(record->model, {}, record->mass, 2);
        flyer->SetPosition(position);
        craft = &flyer->GetRigidBody();
    }

    const Vontra::VehicleInfo* record = nullptr;
    Presenter* flyer = nullptr;
    engine::Body* craft = nullptr;
};
