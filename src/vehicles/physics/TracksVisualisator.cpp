/*
 * Slides the upper and lower runs of each track in opposite directions as its wheel turns,
 * wrapping the way rolled at one pad length so that the runs stay near their place.
 */
#include "vehicles/physics/TracksVisualisator.h"

#include "engine/math/Scalar.h"
#include "vehicles/physics/Suspension.h"
#include "vehicles/physics/Wheel.h"

namespace Vontra::Zan::Mission::Vehicle {

void TracksVisualisator::ProcessUpdate() {
    const auto slide = [](const Ref<Object>& run, float z) {
        const Vec3 place = run->Pose().LocalPosition();
        run->Pose().SetLocalPosition({place.x, place.y, z});
    };
    for (Track& track : tracks) {
        const float spin = track.wheel->Spin();
        // The remainder takes the short way round: from 350 to 10 degrees is 20, not -340.
        const float turned =
            std::remainder(spin - track.lastSpin, 360.0f) * track.wheel->suspensionParent->flippedSideFactor;
        track.lastSpin = spin;
        track.rolled = std::remainder(track.rolled + turned * ToRadians * track.wheel->tireRadius, track.padLength);
        slide(track.upper, track.rolled);
        slide(track.lower, -track.rolled);
    }
}

}  // namespace Vontra::Zan::Mission::Vehicle
