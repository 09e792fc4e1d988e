#pragma once

#include "vehicles/car/ICarPresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

class ITankPresenter : public virtual ICarPresenter {};
class IComplexTankPresenter : public virtual IComplexCarPresenter, public virtual ITankPresenter {};
class IDummyPhysicsTankPresenter : public virtual IDummyPhysicsCarPresenter, public virtual ITankPresenter {};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
