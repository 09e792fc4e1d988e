#pragma once

#include <optional>

#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"
#include "vehicles/owner/VehicleContainer.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Shows who sits in vehicles, and knows whom a shot hits there.
class Occupants {
public:
    /// All for whom the model has a seat. `presenter`: a TransportNPCPresenter.
    void Seat(VehicleContainer& vehicle, const Template& presenter) const;
    /// They stay in the vehicle's state.
    void Release(VehicleContainer& vehicle) const;

    struct Struck {
        size_t seat;
        Vec3 position;
    };
    /// The nearest who lives, if the shot meets his body.
    static std::optional<Struck> Find(const VehicleContainer& vehicle, Vec3 hitPos, Vec3 hitDir);
    static bool HasPoliceman(const VehicleStatus& status);

private:
    Inject<IPoolManager> poolManager;
};

}  // namespace Vontra::Zan::Mission::Vehicle
