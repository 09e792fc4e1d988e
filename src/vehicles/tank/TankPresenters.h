#pragma once

#include "vehicles/car/ComplexCarPresenter.h"
#include "vehicles/car/DummyPhysicsCarPresenter.h"
#include "vehicles/tank/ITankPresenter.h"
#include "vehicles/tank/TankModelHelper.h"

namespace Vontra::Zan::Mission::Vehicle {

class ComplexTankPresenter final : public ComplexCarPresenter, public virtual IComplexTankPresenter {
    COMPONENT()
};

/// A tank that stands about.
class DummyPhysicsTankPresenter final : public DummyPhysicsCarPresenter, public virtual IDummyPhysicsTankPresenter {
    COMPONENT()
public:
    void Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override {
        DummyPhysicsCarPresenter::Setup(model, vehiclePalette, mass, id);
        ModelHelperAs<TankModelHelper>();
    }
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
