#include "combat/camera/CameraArm.h"

#include <cmath>
#include <utility>

#include "engine/math/Arrive.h"

namespace Vontra::Zan::Mission::Camera {

namespace {

constexpr float BallForSide = 0.28f, Ball = 0.2f;            // m; the near plane's corners stay within the smaller one
constexpr float BallAtShoulder = 0.18f;                      // m; it slides along the wall that the larger ones touch
constexpr float ShortArm = 1.3f;                             // m; a shorter one would end in or right behind his head
constexpr float Shoulder = 0.38f, OverHead = 0.6f;           // m, from where it would end
constexpr float ShoulderTime = 0.32f;                        // s, from one to the other
constexpr float SideTime = 0.35f, OutTime = 0.8f;            // s, for ways on which nothing presses
constexpr float ShortestBrakeTime = 0.15f;                   // s
constexpr float Foresight = 0.64f, Glance = 0.04f;           // s, how far it looks ahead, and in what steps
constexpr float LongestTurnAhead = 80;                       // degrees
constexpr float LongestStep = 1 / 60.0f;                     // s
constexpr float Leap = 2.5f;                                 // m in a step, which is no movement
constexpr float TimeToNotice = 0.05f, TimeToForget = 0.02f;  // s; nobody sees a flick of the hand coming

Vec3 FarEnd(Vec3 pivot, const CameraArm::Hold& hold, float rightShare, Quat rotation) {
    return pivot - rotation * Vec3::Forward() * hold.distance + rotation * Vec3::Right() * (hold.right * rightShare);
}

CameraArm::Hold Between(const CameraArm::Hold& from, const CameraArm::Hold& to, float share) {
    return {Vontra::Lerp(from.body, to.body, share), Vontra::Lerp(from.pivot, to.pivot, share),
            Slerp(from.rotation, to.rotation, share), Vontra::Lerp(from.distance, to.distance, share),
            Vontra::Lerp(from.right, to.right, share)};
}

}  // namespace

/// A wall beside the target takes the room for the offset to the side before it takes the distance. Vehicles take only
/// that, since many drive past.
void CameraArm::SlideSideways(const ICameraDummy& dummy, Vec3 pivot, const Hold& hold, float deltaTime) {
    if (hold.right == 0) return;
    float best = 1, longest = -1;
    for (const float each : {1.0f, 0.5f, 0.0f}) {
        const float free = dummy.FreeShareBesideVehicles(pivot, FarEnd(pivot, hold, each, hold.rotation), BallForSide);
        if (free > longest + 0.01f) {
            longest = free;
            best = each;
        }
        if (free >= 1) break;
    }
    if (isNew) {
        rightShare = best;
        rightSpeed = 0;
    } else {
        rightShare = Arrive(rightShare, best, rightSpeed, SideTime, deltaTime);
    }
}

void CameraArm::WatchMovement(Vec3 pivot, Quat rotation, float deltaTime) {
    const Vec3 angles = rotation.EulerAngles();
    if (isNew || deltaTime <= 0 || Distance(pivot, lastPivot) > Leap) {
        pivotSpeed = turnSpeed = {};
    } else {
        const Vec3 turn(DeltaAngle(lastAngles.x, angles.x), DeltaAngle(lastAngles.y, angles.y), 0);
        const auto notice = [&](Vec3& known, Vec3 now) {
            const float time = now.SquaredLength() < known.SquaredLength() ? TimeToForget : TimeToNotice;
            known = Vontra::Lerp(known, now, Clamp01(deltaTime / time));
        };
        notice(turnSpeed, turn / deltaTime);
        notice(pivotSpeed, (pivot - lastPivot).Flat() / deltaTime);
    }
    lastPivot = pivot;
    lastAngles = angles;
}

/// It is where it has to be in time if target and view go on as they do. Where nothing presses it takes its time.
void CameraArm::Stretch(const ICameraDummy& dummy, Vec3 pivot, const Hold& hold, float free, float deltaTime) {
    const Vec3 wholeWay = pivotSpeed * Foresight;
    const Vec3 way = wholeWay * dummy.FreeShare(pivot, pivot + wholeWay, Ball);
    float least = free, next = 1e9f, nextSpeed = 0;
    const auto arrive = [&](float goal, float time) {
        // Whoever comes in fast has to slow down before he has passed the goal.
        const float brakeTime = speed < 0 ? 3 * Max(share - goal, 0) / -speed : time;
        time = Min(time, Max(brakeTime, ShortestBrakeTime));
        float arriving = speed;
        const float place = Arrive(share, goal, arriving, time, deltaTime);
        if (place >= next) return;
        next = place;
        nextSpeed = arriving;
    };
    for (float time = Glance; time <= Foresight; time += Glance) {
        const Vec3 turn = turnSpeed * time;
        if (turn.Length() > LongestTurnAhead) break;
        const Vec3 pivotThen = pivot + way * (time / Foresight);
        const Quat rotationThen = Quat::Euler(lastAngles.x + turn.x, lastAngles.y + turn.y, 0);
        const float freeThen = dummy.FreeShare(pivotThen, FarEnd(pivotThen, hold, rightShare, rotationThen), Ball);
        least = Min(least, freeThen);
        if (freeThen < share) arrive(freeThen, Max(time - Glance, Glance / 2));
    }
    arrive(least, OutTime);
    share = Max(next, 0);
    speed = nextSpeed;
    if (share <= free) return;
    share = free;
    speed = Min(speed, 0);
}

/// With his back to a wall he is seen over his shoulder, on the side with more room. The way to the other one leads
/// over his head.
Vec3 CameraArm::LeanOut(const ICameraDummy& dummy, Vec3 place, const Hold& hold, float deltaTime) {
    const float nearness = Clamp01(1.5f * (1 - share * hold.distance / ShortArm));
    if (isNew || nearness == 0) {
        shoulder = hold.right < 0 ? -1 : 1;
        shoulderSpeed = 0;
    }
    if (nearness == 0 || hold.right == 0) return place;
    const Vec3 right = hold.rotation * Vec3::Right() * (Shoulder * nearness), up = Vec3::Up() * (OverHead * nearness);
    const float headroom = dummy.FreeShare(place, place + up, BallAtShoulder);
    const auto over = [&](float side) {
        return place + right * side + up * (headroom * (1 - std::pow(std::fabs(side), 3.0f)));
    };
    const auto room = [&](float side) { return dummy.FreeShare(place, over(side), BallAtShoulder); };
    constexpr float Gain = 0.3f;  // of the way, for which he changes it
    const float last = shoulder < 0 ? -1 : 1, best = room(-last) > room(last) + Gain ? -last : last;
    shoulder = isNew ? best : Arrive(shoulder, best, shoulderSpeed, ShoulderTime, deltaTime);
    return dummy.RoomNear(over(shoulder), BallAtShoulder);
}

Vec3 CameraArm::Reach(const ICameraDummy& dummy, const Hold& hold, float deltaTime) {
    const Hold last = std::exchange(lastHold, hold);
    isNew = isNew || Distance(last.pivot, hold.pivot) > Leap;
    const int steps = isNew ? 1 : Max(1, RoundToInt(deltaTime / LongestStep));
    const float time = deltaTime / static_cast<float>(steps);
    for (int i = 1; i < steps; ++i)
        Step(dummy, Between(last, hold, static_cast<float>(i) / static_cast<float>(steps)), time);
    return Step(dummy, hold, time);
}

Vec3 CameraArm::Step(const ICameraDummy& dummy, const Hold& hold, float deltaTime) {
    // With the larger ball, so that the smaller one has room to start from there.
    const Vec3 body = dummy.RoomNear(hold.body, BallForSide);
    const Vec3 pivot = Vontra::Lerp(body, hold.pivot, dummy.FreeShare(body, hold.pivot, BallForSide));
    SlideSideways(dummy, pivot, hold, deltaTime);
    WatchMovement(pivot, hold.rotation, deltaTime);
    const Vec3 end = FarEnd(pivot, hold, rightShare, hold.rotation);
    const float free = dummy.FreeShare(pivot, end, Ball);
    if (isNew) {
        share = free;
        speed = 0;
    } else if (deltaTime > 0) {
        Stretch(dummy, pivot, hold, free, deltaTime);
    }
    const Vec3 place = LeanOut(dummy, Vontra::Lerp(pivot, end, share), hold, deltaTime);
    isNew = false;
    return place;
}

Vec3 CameraArm::NearestTo(Vec3 place, const ICameraDummy& dummy) const {
    return Vontra::Lerp(lastPivot, place, dummy.FreeShare(lastPivot, place, Ball));
}

}  // namespace Vontra::Zan::Mission::Camera
