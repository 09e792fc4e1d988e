#include "vehicles/car/VehicleClosestNPCSelector.h"

#include "engine/objects/Object.h"

namespace Vontra::Zan::Mission::Vehicle {

std::optional<int> VehicleClosestNPCSelector::GetClosestNPC(const Transform& car, Vec3 velocity) const {
    constexpr float MinDistance = 30;  // m
    constexpr float MinDot = 0.75f;
    constexpr float MinVelocityMagnitudeForProcess = 1;  // m/s
    constexpr float Alike = 0.1f;                        // as well ahead, so that the nearer one counts
    std::vector<NPCTarget> npcTargets;
    pedestrianManager->FillNPCTargetsList(npcTargets);
    npcManager->FillNPCTargetsList(npcTargets);
    const Vec3 heading = velocity.Length() < MinVelocityMagnitudeForProcess ? car.Forward() : velocity.Normalized();
    std::optional<int> best;
    float bestDot = -1, bestDistance = MinDistance;
    for (const NPCTarget& target : npcTargets) {
        const Vec3 way = target.Transform->Pose().Position() - car.Position();
        const float dot = Dot(heading, way.Normalized()), distance = way.Length();
        if (dot < MinDot || distance > MinDistance) continue;
        if (dot <= bestDot && (bestDot - dot >= Alike || distance >= bestDistance)) continue;
        best = target.ID;
        bestDot = dot;
        bestDistance = distance;
    }
    return best;
}

}  // namespace Vontra::Zan::Mission::Vehicle
