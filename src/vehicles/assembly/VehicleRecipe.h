#pragma once

#include <string>
#include <vector>

#include "engine/data/Assets.h"
#include "engine/math/Vec2.h"
#include "vehicles/preset/CarPreset.h"

namespace Vontra::Zan::Mission::Vehicle {

/// What makes a vehicle of a model: its member "game" in data/models. All places are in cm, seen from the model's origin,
/// and the ground is at 0.
///
/// The joints of the model tell the rest: whatever ends in "Wheel" becomes a wheel with its strut, "LeftDoor" and
/// "RightDoor" turn about their hinges, "SteeringWheel" and "Handlebar" follow the steering, "Rotor", "TailRotor" and
/// "Propeller" turn with the engine, "UpperTread" and "LowerTread" roll on with the wheels of their side.
struct VehicleRecipe {
    Asset<CarPreset> FIELD(drives);               ///< how it feels at the wheel
    float FIELD(trackPad, 20, "cm", {1, 100});    ///< the length of each piece of its tracks
    float FIELD(clearance, 22, "cm", {0, 1000});  ///< below its body, while its wheels carry it

    /// Seats: where one's feet are. The driver's comes first, and nobody sits in a place without data.
    std::vector<Vec3> FIELD(seats, {}, "cm");
    float FIELD(step, 60, "cm");     ///< from its side to where one stands to get in
    bool FIELD(open);                ///< one sits on it, and not in it
    Vec3 FIELD(handle, {}, "cm");    ///< half as wide as the hands are apart on the steering, and how far above and before its joint
    Vec3 FIELD(pedal, {}, "cm");     ///< the right one, seen from the joint "Pedals"

    Vec3 FIELD(smoke, {}, "cm");     ///< from where a damaged one smokes
    Vec3 FIELD(brakeLight, {}, "cm");  ///< the right one
    std::string FIELD(brakeLamp, "brakeLight", "Model");  ///< what shines there, as large as the lamp that it covers
    Vec3 FIELD(beacon, {}, "cm");      ///< the right one of two flashing lights

    struct Gun {
        std::string FIELD(tower);  ///< joints; the barrel's has to hang on the tower's
        std::string FIELD(barrel);
        std::vector<Vec3> FIELD(muzzles, {}, "cm");
        bool FIELD(second);        ///< fired by the second button
        Vec2 FIELD(pitch, Vec2(60, 5), "degrees");  ///< how far up and down
        Vec2 FIELD(speed, Vec2(30, 30), "degrees/s");  ///< of barrel and tower
        float FIELD(traverse, 180, "degrees", {0, 180});  ///< to either side
    };
    std::vector<Gun> FIELD(guns);
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
