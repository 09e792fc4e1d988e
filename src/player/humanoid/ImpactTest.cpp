#include "player/humanoid/ImpactTest.h"

#include "engine/math/Random.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"

namespace Vontra::Zan::Mission::Common {

Impact IsEnoughForceForRagdoll(const Collision& collision, Vec3 sourceForward, const ForceCheckParametrs& parametrs) {
    constexpr float SpeedThatKnocksDown = 9;     // m/s
    constexpr float FromBehind = 0.2f;           // dot product
    constexpr float TooLight = 1, Heavy = 1000;  // kg
    float speed = Dot(collision.relativeVelocity, collision.points.front().normal);
    if (Dot(collision.relativeVelocity.Normalized(), sourceForward) > FromBehind) speed *= 2;
    if (const Body* const other = collision.otherBody) {
        if (other->Mass() <= TooLight) return {speed, false};
        const float itsSpeed = other->Velocity().Length();  // who walks into a car that stands only bumps his knee
        if (other->Mass() >= Heavy && itsSpeed > parametrs.MinVelocityMagForBigMassMultipler) {
            speed *= parametrs.BigMassForceMultipler;
        }
    }
    return {speed, speed > SpeedThatKnocksDown};
}

void LetThrough(const Collision& collision) {
    if (!collision.otherBody) return;
    collision.otherBody->SetVelocity(collision.relativeVelocity);
    collision.otherBody->SetAngularVelocity({});
}

bool IsCanJumpAsideFromCar(Vec3 targetForward, Vec3 carForward, Random& random) {
    const bool isLucky = random.Share() <= 0.8f;
    return isLucky && Dot(targetForward, carForward) <= -0.1f;
}

}  // namespace Vontra::Zan::Mission::Common
