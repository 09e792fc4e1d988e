#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/base/Tracked.h"
#include "engine/objects/Transform.h"
#include "vehicles/vehicle/DoorState.h"
#include "vehicles/vehicle/TurretPosition.h"
#include "vehicles/vehicle/VehiclePalette.h"

namespace Vontra::Zan::Mission::NPC {
struct NPCStatus;
}
namespace Vontra::Zan::Mission::Aerostat {
class AerostatController;
}

namespace Vontra::Zan::Mission::Vehicle {

struct VehicleInfo;
class IVehiclePresenter;

/// All that there is to know of one vehicle. It has one owner at a time, who shows it with a presenter of his own and
/// hands this on to the next; see IVehicleManager.
struct VehicleStatus : Tracked {
    VehiclePalette CurrentVehiclePalette;
    std::shared_ptr<Aerostat::AerostatController> AerostatController;  ///< of the balloon that lifts it, if one does
    bool RemovableInactiveSector = true;                               ///< it may vanish where nobody is
    int SpecificProcessSoundID = -1;                                   ///< of a siren or the like that plays; -1: none
    int EngineSoundID = -1;

    Vec3 LastWorldPosition;
    Quat LastWorldRotation{0, 0, 0, 0};
    std::array<float, 2> DoorsRotation{};  ///< by seat: 0 closed, 1 open
    std::array<DoorState, 2> DoorStates{DoorState::CLOSE, DoorState::CLOSE};
    /// Who sits in it, by seat; nobody in an empty one. No list: nobody at all.
    std::vector<std::shared_ptr<NPC::NPCStatus>> NpcStatus;
    int VehicleID = 0;
    float CurrentHealth = 0;
    bool IsDead = false;
    float DeadTime = 0;  ///< s of game time
    const VehicleInfo* Info = nullptr;
    Vec3 LastVelocity;         ///< m/s
    Vec3 LastAngularVelocity;  ///< radians/s
    bool IsTelekinesisActive = false;

    virtual ~VehicleStatus() = default;

    /// Remembers how it stands there.
    virtual void SaveData(IVehiclePresenter& vehiclePresenter);
    /// Puts a fresh presenter into that state. Guns that only one of the two models has are left alone.
    virtual void RestoreData(IVehiclePresenter& vehiclePresenter) const;

private:
    Transform::Trace lastTrace;  // nobody sees on its way that another one shows it from here on
    std::vector<TurretPosition> mainGunsPositions, secondGunsPositions;
    bool gunsWasSaved = false;
};

/// The same state as that kind, or nothing when it is of another kind.
template <class Kind>
std::unique_ptr<Kind> StatusAs(std::unique_ptr<VehicleStatus> status) {
    Kind* const kind = dynamic_cast<Kind*>(status.get());
    if (kind) status.release();
    return std::unique_ptr<Kind>(kind);
}

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
