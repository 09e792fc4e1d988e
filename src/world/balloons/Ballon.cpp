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
    constexpr float shrinking = 0.15f;  // s: it bursts faster than it swells
    afterBlow = std::move(afterBlowAction);
    blowTimer = shrinking;
    rope->SetPoints({});
}

void Ballon::Hover(Vec3 hook) {
    constexpr float toSkin = 0.15f;  // m, from the knot to the end of the rope
    const Vec3 place = hook + Vec3::Up() * RopeLenght;
    Pose().SetPosition(place);
    rope->SetPoints({hook, place - Vec3::Up() * toSkin});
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
