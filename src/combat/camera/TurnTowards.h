#pragma once

#include "core/Names.h"
#include "engine/math/Quat.h"
#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::Camera {

/// The turn that covers a share of the way to looking into that direction: x down, y to the right, in degrees.
inline Vec2 TurnTowards(Quat view, Vec3 direction, float share) {
    const Vec3 now = view.EulerAngles(), then = Quat::Look(direction).EulerAngles();
    return Vec2(DeltaAngle(now.x, then.x), DeltaAngle(now.y, then.y)) * Clamp01(share);
}

}  // namespace Vontra::Zan::Mission::Camera
