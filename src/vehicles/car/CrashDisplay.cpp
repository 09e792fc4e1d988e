#include "vehicles/car/CrashDisplay.h"

#include "engine/physics/Collision.h"

namespace Vontra::Zan::Mission::Vehicle {

void CrashDisplay::Show(int otherID, const Collision& collision, double now) {
    constexpr float MinSpeedForLightCrashSound = 3, MinSpeedForHardCrashSound = 10;  // m/s
    std::erase_if(lastTimes, [&](const auto& each) { return now - each.second >= 1; });
    const CollisionPoint& contact = collision.points.front();
    const Vec3 velocity = collision.relativeVelocity;
    const float speed = Dot(velocity, contact.normal);
    if (speed < MinSpeedForLightCrashSound || !lastTimes.emplace(otherID, now).second) return;
    sparks.Set(contact.point, (velocity * 2 - contact.normal * speed).Normalized());
    vfxManager->PlayEffect(sparks);
    soundManager->Play(speed < MinSpeedForHardCrashSound ? "Hit/Car/Light" : "Hit/Car/Hard", contact.point);
}

}  // namespace Vontra::Zan::Mission::Vehicle
