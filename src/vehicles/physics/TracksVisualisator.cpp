#include "vehicles/physics/TracksVisualisator.h"

#include "engine/objects/Time.h"
#include "engine/render/StagePart.h"
#include "vehicles/physics/Suspension.h"
#include "vehicles/physics/Wheel.h"

namespace Vontra::Zan::Mission::Vehicle {

void TracksVisualisator::ProcessUpdate() {
    const float delta = GetTime().Delta();
    float turns = 0;
    for (const VisualisationContent& each : visualisationContents) {
        Suspension& strut = *each.Strut;
        Wheel& wheel = *strut.wheel;
        turns += wheel.rawRPM;
        const Vec3 hub = strut.Pose().ToWorld().Point(strut.WheelOffset(wheel.travelDist, 0, wheel.tireRadius));
        const Vec3 up = strut.Pose().Up();
        if (each.TrackBone) each.TrackBone->Pose().SetPosition(hub + up * (yTrackOffset - wheel.tireRadius));
        if (!each.WheelModel) continue;
        Transform& model = each.WheelModel->Pose();
        model.SetPosition(hub + up * yTrackOffset);
        const float degrees = wheel.rawRPM * strut.flippedSideFactor * delta;
        model.SetLocalRotation(model.LocalRotation() * Quat::AngleAxis(degrees, Vec3::Up()));
    }
    trackOffset += turns / static_cast<float>(visualisationContents.size()) * delta * 0.005f;
    for (const Ref<Visual>& track : trackRenderers) track->Properties().SetFloat("_UVOffsetX", trackOffset);
}

}  // namespace Vontra::Zan::Mission::Vehicle
