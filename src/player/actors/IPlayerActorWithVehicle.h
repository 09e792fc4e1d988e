#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Mission::Player {

/// A mode in which the player has to do with a vehicle: he walks to it, drives it, gets out.
class IPlayerActorWithVehicle {
public:
    virtual ~IPlayerActorWithVehicle() = default;
    virtual int GetVehicleID() const = 0;  ///< -1: none
    virtual bool IsVehicleInited() const = 0;
    virtual bool IsVehicleAlive() const = 0;
    virtual float GetVehicleHP() const = 0;
    virtual float GetVehicleMaxHP() const = 0;
    virtual void RepairVehicle(float amount) = 0;
    /// Whether it may vanish where nobody is.
    virtual void SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector) = 0;
    /// Holds it where it is, until it is let go.
    virtual void ToggleHardStopVehicle(bool state) = 0;
    virtual float GetVehicleSpeed() const = 0;  ///< km/h
    virtual void GetOutFromVehicle(bool instantly) = 0;
    /// Shows or hides the control with which he gets in and out.
    virtual void ToggleInteractionButton(bool enable) = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
