#include "vehicles/air/HelicopterModelHelper.h"
#include "vehicles/air/IHelicopterPresenter.h"
#include "vehicles/vehicle/DrivableVehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

class HelicopterPresenter : public DrivableVehiclePresenter<HelicopterModelHelper>,
                            public virtual IHelicopterPresenter {
public:
    HelicopterVehicleParent& GetHelicopterVehicle() const override { return *DrivableModel->Vehicle; }
    const std::vector<Ref<Object>>& GetSmallBlades() const override { return GetHelicopterVehicle().BladesSmall; }
    const std::vector<Ref<Object>>& GetBigBlades() const override { return GetHelicopterVehicle().BladesBig; }
    Body& GetRigidBody() const override { return *PresenterBody; }

private:
    /// The rotor still turns when nobody is in it any more.
    Body* DrivenBody() const override { return PresenterBody.Get(); }
};

}  // namespace

/// In the air.
class ComplexHelicopterPresenter final : public HelicopterPresenter, public virtual IComplexHelicopterPresenter {
    COMPONENT()
    bool IsDriven() const override { return true; }
};

/// One that stands about.
class DummyPhysicsHelicopterPresenter final : public HelicopterPresenter,
                                              public virtual IDummyPhysicsHelicopterPresenter {
    COMPONENT()
};

}  // namespace Vontra::Zan::Mission::Vehicle
