#pragma once

#include "combat/universaldialing/BaseSource.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Its collider is as large as the vehicle: there one can get in.
class VehicleSource final : public BaseSource {
    DECLARE_COMPONENT()
public:
    void Fit(const Bounds& dimensions);

private:
    SourceOwnerType GetSourceOwnerType() const override { return SourceOwnerType::Vehicle; }
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
