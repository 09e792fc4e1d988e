#pragma once

#include <optional>

#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"
#include "vehicles/owner/VehicleContainer.h"

namespace Vontra::Zan::Mission::NPC {
class TransportNPCPresenter;
}

namespace Vontra::Zan::Mission::Vehicle {

/// Shows who sits in vehicles, and knows whom a shot hits there.
class Occupants {
public:
    /// All for whom the model has a seat. Who can't be shown isn't seen, and the log says why. `presenter`: a
    /// TransportNPCPresenter.
    void Seat(VehicleContainer& vehicle, const Template& presenter) const;
    /// They stay in the vehicle's state.
    void Release(VehicleContainer& vehicle) const;
    /// Nobody can tell from afar who sits behind a closed door: only others are seen. `distance`: m from the player.
    static void ShowFrom(const VehicleContainer& vehicle, float distance);

    struct Struck {
        size_t seat;
        Vec3 position;
    };
    /// The nearest who lives, if the shot meets his body.
    static std::optional<Struck> Find(const VehicleContainer& vehicle, Vec3 hitPos, Vec3 hitDir);
    static bool HasPoliceman(const VehicleStatus& status);

private:
    static void Seat(const VehicleContainer& vehicle, size_t seat, Object& model,
                     NPC::TransportNPCPresenter& presenter);

    Inject<IPoolManager> poolManager;
};

}  // namespace Vontra::Zan::Mission::Vehicle
