#include "vehicles/air/AircraftModelHelper.h"
#include "vehicles/air/IAircraftPresenter.h"
#include "vehicles/vehicle/DrivableVehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

/// Of planes.
class AircraftPresenter : public DrivableVehiclePresenter<AircraftModelHelper>, public virtual IAircraftPresenter {
public:
    AircraftVehicleParent& GetAircraftVehicle() const override { return *DrivableModel->Vehicle; }
    Body& GetRigidBody() const override { return *PresenterBody; }
};

}  // namespace

class ComplexAircraftPresenter final : public AircraftPresenter, public virtual IComplexAircraftPresenter {
    COMPONENT()
    bool IsDriven() const override { return true; }
};

/// One that stands about.
class DummyPhysicsAircraftPresenter final : public AircraftPresenter, public virtual IDummyPhysicsAircraftPresenter {
    COMPONENT()
};

}  // namespace Vontra::Zan::Mission::Vehicle
