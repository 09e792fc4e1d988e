#pragma once

#include "vehicles/air/HelicopterModelHelper.h"
#include "vehicles/air/IHelicopterPresenter.h"
#include "vehicles/vehicle/VehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

class HelicopterPresenter : public VehiclePresenter, public virtual IHelicopterPresenter {
public:
    void DeInit() override;
    void Setup(BindoraContext& context, const Template& model, const VehiclePalette& vehiclePalette, float mass,
               int id) override;
    HelicopterVehicleParent& GetHelicopterVehicle() const override { return *HelicopterModelHelperInstance->Vehicle; }
    const std::vector<Ref<Object>>& GetSmallBlades() const override { return GetHelicopterVehicle().BladesSmall; }
    const std::vector<Ref<Object>>& GetBigBlades() const override { return GetHelicopterVehicle().BladesBig; }
    Body& GetRigidBody() const override { return *PresenterBody; }

protected:
    virtual bool HasComplexBody() const = 0;

private:
    void SetupGuns() override { VehicleModelInstance->SetupGuns(PresenterBody.Get()); }

    Ref<Body> FIELD(PresenterBody);
    Ref<HelicopterModelHelper> HelicopterModelHelperInstance;
};

/// In the air.
class ComplexHelicopterPresenter final : public HelicopterPresenter, public virtual IComplexHelicopterPresenter {
    COMPONENT()
    bool HasComplexBody() const override { return true; }
};

/// One that stands about.
class DummyPhysicsHelicopterPresenter final : public HelicopterPresenter,
                                              public virtual IDummyPhysicsHelicopterPresenter {
    COMPONENT()
    bool HasComplexBody() const override { return false; }
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
