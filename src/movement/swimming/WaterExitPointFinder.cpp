#include "movement/swimming/WaterExitPointFinder.h"

#include "engine/objects/Transform.h"

namespace Vontra::Zan::Mission::Actor::SwimmingActor {

std::optional<Vec3> WaterExitPointFinder::CheckExitOverWater(const Transform& human, float waterHeight) const {
    constexpr float MaxHeightOverWaterExit = 1, ForwardOffset = 0.5f, CorrectionExitOffset = 0.2f;  // m
    constexpr float GroundCastRadius = 0.25f;
    constexpr float CorrectionOffsetStandCapsule = 0.3f, CheckExitCastHeight = 1.5f;

    const Vec3 forward = human.Forward(), up = Vec3::Up();
    const Vec3 surface(human.Position().x, waterHeight, human.Position().z);
    const Vec3 head = surface + up * MaxHeightOverWaterExit;
    const Vec3 ahead = head + forward * ForwardOffset;
    const auto meet = [&](Vec3 from, Vec3 direction, float length) {
        return queries.Cast(Sphere{from, GroundCastRadius}, direction, length, filter);
    };
    if (meet(surface, up, MaxHeightOverWaterExit) || meet(head, forward, ForwardOffset)) return {};
    const auto ledge = meet(ahead + up * GroundCastRadius, -up, MaxHeightOverWaterExit);
    if (!ledge) return {};
    const Vec3 exit = ledge->point + forward * CorrectionExitOffset;
    const Capsule standing{exit + up * CorrectionOffsetStandCapsule, exit + up * CheckExitCastHeight, GroundCastRadius};
    if (queries.TouchesAny(standing, filter)) return {};
    return exit;
}

}  // namespace Vontra::Zan::Mission::Actor::SwimmingActor
