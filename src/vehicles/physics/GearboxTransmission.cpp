/*
 * Passes the engine's drive through the current gear to the active outputs and sends their mean
 * revolutions back up. In each step PassDrive works out newDrive and the neighbouring gears,
 * ShiftAutomatically may then choose another gear, and SetOutputDrives hands newDrive on. A shift
 * therefore changes the drive from the next step on. The feedback written at the end of one step
 * is what PassDrive turns into wheelRPM in the next.
 */
#include "vehicles/physics/GearboxTransmission.h"

#include "engine/data/Value.h"
#include "engine/math/Curve.h"
#include "engine/math/Scalar.h"
#include "vehicles/physics/CarVehicleParent.h"

namespace engine {

void TypeIo<Vontra::Gear>::Read(const Value& from, Vontra::Gear& to, Reader& reader) {
    // A plain number sets the ratio alone, and the limits can then come from CalculateRpmRanges.
    if (from.AsMap()) return ReadRecord(from, &to, DescriptionOf<Vontra::Gear>(), reader);
    TypeIo<float>::Read(from, to.ratio, reader);
}

}  // namespace engine

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(GearboxTransmission)

void GearboxTransmission::FixedUpdateProcess() {
    // This has to come first, as upperGear and lowerGear are null until it has run and the
    // shifting reads both.
    PassDrive(skipNeutral || automatic, automatic && skidSteerDrive);
    const float ratio = curGearRatio;
    if (automatic && shiftTime == 0 && vp->groundedWheels > 0) ShiftAutomatically();
    SetOutputDrives(ratio);
}

void GearboxTransmission::PassDrive(bool skips, bool signedByPedals) {
    // Counted down before it is tested below, so an automatic shift with a delay of 3 leaves two
    // steps without drive.
    shiftTime = Max(shiftTime - 1, 0);
    const Gear& gear = gears[currentGear];
    curGearRatio = gear.ratio;
    wheelRPM = targetDrive.feedbackRPM / std::abs(curGearRatio);  // of neutral: infinite, and then above any limit
    upperGear = &Neighbour(1, skips);
    lowerGear = &Neighbour(-1, skips);
    // Looked up once and again after ResetMaxRPM. The ranges must be filled in before the
    // differences below are taken from them.
    if (maxRPM < 0) {
        maxRPM = targetDrive.curve ? targetDrive.curve->Duration() : 0;
        if (autoCalculateRpmRanges) CalculateRpmRanges();
    }
    newDrive.curve = targetDrive.curve;
    if (curGearRatio == 0 || shiftTime > 0) {
        newDrive.rpm = newDrive.torque = 0;
    } else {
        float rpm = targetDrive.rpm;
        if (signedByPedals) rpm = vp->accelInput - vp->brakeInput < 0 ? -std::abs(rpm) : std::abs(rpm);
        newDrive.rpm = rpm / curGearRatio;
        // Direction lies in the sign of the revolutions alone: at ratio -3, 3 and 100 become -1
        // and 300.
        newDrive.torque = std::abs(curGearRatio) * targetDrive.torque;
    }
    upshiftDifference = gear.maxRPM - upperGear->minRPM;
    downshiftDifference = lowerGear->maxRPM - gear.minRPM;
}

const Gear& GearboxTransmission::Neighbour(int dir, bool skips) const {
    // At either end the neighbour is the current gear itself, so the result always refers to an
    // existing gear.
    int at = Clamp(currentGear + dir, 0, Last());
    while (skips && gears[at].ratio == 0 && at > 0 && at < Last()) at += dir;
    return gears[at];
}

void GearboxTransmission::ShiftAutomatically() {
    if (skidSteerDrive) {
        // Tracks stay in this one gear, since PassDrive takes their direction from the pedals.
        if (currentGear != firstGear) ShiftToGear(firstGear);
        return;
    }
    const float speed = vp->localVelocity.z;
    // Standing still with no pedal pressed keeps the gear.
    if (std::abs(speed) <= 1 && vp->accelInput <= 0 && vp->brakeInput <= 0) return;
    if (currentGear < Last() && WantsUp(wheelRPM, speed)) {
        Shift(1);
    } else if (currentGear > 0 && WantsDown(wheelRPM, speed)) {
        Shift(-1);
    }
}

bool GearboxTransmission::WantsUp(float rpm, float speed) const {
    const bool blocked = (vp->brakeInput > 0 && upperGear->ratio >= 0) || (speed < 0 && vp->accelInput == 0);
    if (blocked) return false;
    const float threshold = shiftThreshold > 1 && curGearRatio < 0 ? 1 : shiftThreshold;
    const bool leavesReverse = curGearRatio <= 0 && upperGear->ratio > 0 &&
                               (!vp->reversing || (vp->accelInput > 0 && speed > curGearRatio * 10));
    // With this gear up to 1100, the next from 825 and a threshold of 0.8, it shifts up at 825 +
    // 275 * 0.8 = 1045. WantsDown brings it back at 1100 - 220 = 880, and the gap between the two
    // prevents hunting.
    return upperGear->minRPM + upshiftDifference * threshold <= rpm || leavesReverse;
}

bool GearboxTransmission::WantsDown(float rpm, float speed) const {
    // Neutral and reverse are out of reach while accelerating or still rolling ahead at 1 or
    // faster.
    const bool blocked = lowerGear->ratio <= 0 && (vp->accelInput > 0 || speed >= 1);
    if (blocked) return false;
    const bool brakes = vp->accelInput < 0 || vp->brakeInput > 0;
    const bool goesBack =
        curGearRatio >= 0 && lowerGear->ratio < 0 && (vp->reversing || (brakes && speed < curGearRatio * 10));
    // Where a gear is much shorter than the next one, the threshold lies below all revolutions.
    const bool almostStands = lowerGear->ratio > 0 && rpm <= lowerGear->maxRPM * 0.2f;
    return rpm <= lowerGear->maxRPM - downshiftDifference * shiftThreshold || almostStands || goesBack;
}

void GearboxTransmission::SetOutputDrives(float ratio) {
    if (outputDrives.empty()) return;
    int count = 0;
    for (const DriveForce* output : outputDrives) count += output->active;
    // Two active outputs at a power of 3 get a factor of 0.125 each. With none active this would
    // divide by zero.
    const float factor = std::pow(1 / static_cast<float>(count), driveDividePower);
    float feedback = 0;
    for (DriveForce* output : outputDrives) {
        if (!output->active) continue;
        // Tracks that turn against each other would otherwise cancel out to no revolutions.
        feedback += skidSteerDrive ? std::abs(output->feedbackRPM) : output->feedbackRPM;
        output->SetDrive(newDrive, factor);
    }
    targetDrive.feedbackRPM = feedback / static_cast<float>(count) * ratio;
}

void GearboxTransmission::Shift(int dir) {
    shiftTime = shiftDelay;
    currentGear += dir;
    // The bounds are tested before the gear is read, because currentGear may just have stepped
    // outside the list.
    while ((skipNeutral || automatic) && currentGear > 0 && currentGear < Last() && gears[currentGear].ratio == 0) {
        currentGear += dir;
    }
    currentGear = Clamp(currentGear, 0, Last());
}

void GearboxTransmission::ShiftToGear(int gear) {
    shiftTime = shiftDelay;
    currentGear = Clamp(gear, 0, Last());
}

void GearboxTransmission::GetFirstGear() {
    for (int i = 0; i <= Last(); ++i) {
        if (gears[i].ratio != 0) continue;
        // Ratios of -3, 0 and 3 give 2. Without a neutral gear the old value stays.
        firstGear = i + 1;
        return;
    }
}

void GearboxTransmission::CalculateRpmRanges() {
    const float highest = maxRPM * 1000;
    const auto at = [&](int gear) {
        const float ratio = gears[Clamp(gear, 0, Last())].ratio;
        return ratio == 0 ? 0 : highest / ratio;
    };
    for (int i = 0; i <= Last(); ++i) {
        Gear& gear = gears[i];
        const float own = at(i);
        gear.minRPM = gear.maxRPM = 0;
        if (gear.ratio < 0) {
            const float next = at(i + 1);
            gear.minRPM = own;
            if (next != 0) gear.maxRPM = next + (next - own) * 0.5f;
        } else if (gear.ratio > 0) {
            const float before = at(i - 1);
            gear.maxRPM = own;
            // With maxRPM 6, ratio 2 after ratio 3 gives own 3000 and before 2000, so the range is
            // 1500 to 3000, then 825 to 1650 after scaling. The overlap leaves room for the shift
            // threshold.
            if (before != 0) gear.minRPM = before - (own - before) * 0.5f;
        }
        // Engines change well below their highest revolutions.
        gear.minRPM *= 0.55f;
        gear.maxRPM *= 0.55f;
    }
}

void GearboxTransmission::ResetParameters() {
    currentGear = Clamp(startGear, 0, Last());
    GetFirstGear();
    shiftTime = 0;
    // A ratio of 0 clears the feedback to the engine.
    SetOutputDrives(0);
}

}  // namespace Vontra::Zan::Mission::Vehicle
