#pragma once

#include "vehicles/car/CarPresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Pushed about, but not driven.
class DummyPhysicsCarPresenter : public PhysicsCarPresenter, public virtual IDummyPhysicsCarPresenter {
    COMPONENT()
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
