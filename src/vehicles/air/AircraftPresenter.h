#pragma once

#include "vehicles/air/AircraftModelHelper.h"
#include "vehicles/air/IAircraftPresenter.h"
#include "vehicles/vehicle/VehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Of planes.
class AircraftPresenter : public VehiclePresenter, public virtual IAircraftPresenter {
public:
    void DeInit() override;
    void Setup(BindoraContext& context, const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override;
    AircraftVehicleParent& GetAircraftVehicle() const override { return *AircraftModelHelperInstance->Vehicle; }
    Body& GetRigidBody() const override { return *PresenterBody; }

protected:
    /// Whether someone flies it.
    virtual bool IsComplex() const = 0;

private:
    void SetupGuns() override { VehicleModelInstance->SetupGuns(PresenterBody.Get()); }

    Ref<Body> FIELD(PresenterBody);
    Ref<AircraftModelHelper> AircraftModelHelperInstance;
};

class ComplexAircraftPresenter final : public AircraftPresenter, public virtual IComplexAircraftPresenter {
    COMPONENT()
    bool IsComplex() const override { return true; }
};

/// One that stands about.
class DummyPhysicsAircraftPresenter final : public AircraftPresenter, public virtual IDummyPhysicsAircraftPresenter {
    COMPONENT()
    bool IsComplex() const override { return false; }
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
