#include "combat/camera/CameraArm.h"

namespace Vontra::Zan::Mission::Camera {

namespace {

constexpr float ballForSide = 0.28f, ball = 0.2f;  // m; the near plane's corners stay within the smaller one
constexpr float sideRateIn = 10, sideRateOut = 3;  // 1/s
constexpr float outTime = 0.35f, inTime = 0.1f;    // s
constexpr float foresight = 0.25f;                 // s
constexpr float longestTurnAhead = 40, longestWayAhead = 1.5f;  // degrees, m

Vec3 FarEnd(Vec3 pivot, const CameraArm::Hold& hold, float rightShare, Quat rotation) {
    return pivot - rotation * Vec3::Forward() * hold.distance + rotation * Vec3::Right() * (hold.right * rightShare);
}

}  // namespace

/// A wall beside the target takes the room for the offset to the side before it takes the distance.
void CameraArm::SlideSideways(const ICameraDummy& dummy, Vec3 pivot, const Hold& hold, float deltaTime) {
    if (hold.right == 0) return;
    float best = 1, longest = -1;
    for (const float each : {1.0f, 0.5f, 0.0f}) {
        const float free = dummy.FreeShare(pivot, FarEnd(pivot, hold, each, hold.rotation), ballForSide);
        if (free > longest + 0.01f) {
            longest = free;
            best = each;
        }
        if (free >= 1) break;
    }
    const float rate = best < rightShare ? sideRateIn : sideRateOut;
    rightShare = isNew ? best : Lerp(rightShare, best, Clamp01(rate * deltaTime));
}

/// How long the arm could be in a moment, if the target and the view went on as they do.
float CameraArm::ShareAhead(const ICameraDummy& dummy, Vec3 pivot, const Hold& hold, float deltaTime) const {
    const float steps = foresight / deltaTime;
    const Vec3 angles = hold.rotation.EulerAngles();
    const auto ahead = [&](float from, float to) {
        return to + Clamp(DeltaAngle(from, to) * steps, -longestTurnAhead, longestTurnAhead);
    };
    const Quat rotation = Quat::Euler(ahead(lastAngles.x, angles.x), ahead(lastAngles.y, angles.y), 0);
    const Vec3 way = (pivot - lastPivot).Flat() * steps;                     // a fall ends on the ground, not in it
    const Vec3 goal = way.Length() > longestWayAhead ? pivot : pivot + way;  // what leaps goes nowhere
    const Vec3 pivotAhead = Vontra::Lerp(pivot, goal, dummy.FreeShare(pivot, goal, ball));
    return dummy.FreeShare(pivotAhead, FarEnd(pivotAhead, hold, rightShare, rotation), ball);
}

Vec3 CameraArm::Reach(const ICameraDummy& dummy, const Hold& hold, float deltaTime) {
    // With the larger ball, so that the smaller one has room to start from there.
    const Vec3 pivot = Vontra::Lerp(hold.body, hold.pivot, dummy.FreeShare(hold.body, hold.pivot, ballForSide));
    SlideSideways(dummy, pivot, hold, deltaTime);
    const Vec3 end = FarEnd(pivot, hold, rightShare, hold.rotation);
    const float free = dummy.FreeShare(pivot, end, ball);
    if (isNew) {
        share = free;
        speed = 0;
    } else if (deltaTime > 0) {
        const float goal = Min(free, ShareAhead(dummy, pivot, hold, deltaTime));
        share = SmoothDamp(share, goal, speed, goal < share ? inTime : outTime, deltaTime);
        if (share > free) {
            share = free;
            speed = Min(speed, 0);
        }
    }
    isNew = false;
    lastPivot = pivot;
    lastAngles = hold.rotation.EulerAngles();
    return Vontra::Lerp(pivot, end, share);
}

}  // namespace Vontra::Zan::Mission::Camera
