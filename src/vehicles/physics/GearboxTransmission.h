#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/objects/Component.h"
#include "vehicles/physics/DriveForce.h"
#include "vehicles/physics/Gear.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;

struct GearboxTransmissionPreset {
    bool FIELD(automatic);
    bool FIELD(skidSteerDrive);           ///< on tracks
    float FIELD(driveDividePower, 3);     ///< how much each of several wheels loses
    std::vector<Gear> FIELD(gears);       ///< from the lowest; neither the first nor the last is neutral
    int FIELD(startGear);
    bool FIELD(skipNeutral);
    bool FIELD(autoCalculateRpmRanges, true);
    float FIELD(shiftDelay, 0, "steps");  ///< without drive
    float FIELD(shiftThreshold);          ///< up to 0.5 it hunts between two gears
};

class GearboxTransmission : public Component, public GearboxTransmissionPreset {
    DECLARE_COMPONENT()
public:
    Ref<CarVehicleParent> vp;
    DriveForce targetDrive;                 ///< from the engine
    DriveForce newDrive;                    ///< to the wheels
    std::vector<DriveForce*> outputDrives;  ///< at least one of them active

    int currentGear = 0;
    int firstGear = 0;
    float shiftTime = 0;  ///< steps that are left of a change

    virtual void FixedUpdateProcess();
    void ResetParameters();
    void ResetMaxRPM() { maxRPM = -1; }
    void Shift(int dir);
    void ShiftToGear(int gear);

protected:
    /// Everything but the choice of the gear. `skips`: it passes over neutral.
    void PassDrive(bool skips, bool signedByPedals);
    void SetOutputDrives(float ratio);

    float curGearRatio = 0;

private:
    const Gear& Neighbour(int dir, bool skips) const;
    void CalculateRpmRanges();
    void GetFirstGear();
    void ShiftAutomatically();
    bool WantsUp(float wheelRPM, float speed) const;
    bool WantsDown(float wheelRPM, float speed) const;
    int Last() const { return static_cast<int>(gears.size()) - 1; }

    float maxRPM = -1;  // thousands; -1: to be looked up
    float wheelRPM = 0;
    const Gear* upperGear = nullptr;
    const Gear* lowerGear = nullptr;
    float upshiftDifference = 0, downshiftDifference = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
