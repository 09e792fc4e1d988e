#include "world/balloons/Ballon.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Aerostat {

DEFINE_COMPONENT(Ballon)

void Ballon::FillBallon() {
    LiftForce = startLiftForce;
    fillTimer = blowTimer = 0;
    ShowSize(0);
}

void Ballon::BlowAway(Action<void()> afterBlowAction) {
    constexpr float Shrinking = 0.15f;  // s: it bursts faster than it swells
    afterBlow = std::move(afterBlowAction);
    blowTimer = Shrinking;
    target = {};
}

void Ballon::HoldOn(Object& newTarget, Vec3 localPoint) {
    const bool isNew = !target;
    target = &newTarget;
    hook = localPoint;
    if (isNew) Hover();
}
void Ballon::Hover() {
    if (target) Pose().SetPosition(target->Pose().ToWorld().Point(hook) + Vec3::Up() * RopeLenght);
}

/// From what is seen to what is seen: between two steps both are on their way.
void Ballon::OnAfterFrame() {
    constexpr float ToSkin = 0.15f;  // m, from the knot to the end of the rope
    if (!target) return rope->SetPoints({});
    rope->SetPoints({target->Pose().Seen().Point(hook), Pose().Seen().origin - Vec3::Up() * ToSkin});
}

void Ballon::OnStep() {
    if (blowTimer > 0) {
        blowTimer -= Time::Step;
        ShowSize(Max(blowTimer, 0) * 6);
        if (blowTimer <= 0 && afterBlow) std::exchange(afterBlow, {})();
    } else if (fillTimer < blowAnimationTime) {
        fillTimer += Time::Step;
        ShowSize(SmoothStep(fillTimer / blowAnimationTime));
    }
}

void Ballon::ShowSize(float share) { skin->Pose().SetLocalScale(Vec3::One() * Max(share, 0.01f)); }

}  // namespace Vontra::Zan::Mission::Aerostat
