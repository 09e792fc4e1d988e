#include "combat/shoot/RotateLimiter.h"

#include <cmath>

namespace Vontra::Zan::Mission::PlayerShoot {

RotateLimiter::Clamped RotateLimiter::ClampRotation(Quat rootRotation, Quat rotation) const {
    const Quat middle = rootRotation * MiddleRotation;
    const float angle = Angle(middle, rotation);
    if (angle <= static_cast<float>(YLimit)) return {rotation};
    const Quat limited = Nlerp(middle, rotation, static_cast<float>(YLimit) / angle);
    const float turn = std::abs(middle.EulerAngles().y - limited.EulerAngles().y);
    return {limited, turn > static_cast<float>(YLimit) * 0.5f};
}

}  // namespace Vontra::Zan::Mission::PlayerShoot
