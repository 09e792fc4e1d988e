#pragma once

#include <cmath>
#include <optional>

#include "core/Names.h"
#include "engine/math/Scalar.h"
#include "engine/math/Vec3.h"
#include "engine/physics/Queries.h"

namespace Vontra::Zan::Mission::Common {

/// What an axis of the stick says. At rest it isn't always quite in the middle.
inline float WithDeadZone(float axis) { return std::abs(axis) < 0.01f ? 0 : axis; }

/// Where the stick points on the ground, for somebody who looks that way. As long as the stick is pushed.
inline Vec3 WayOnGround(Vec3 look, float forwardInput, float sideInput) {
    const Vec3 ahead = look.Flat().Normalized();
    return ahead * forwardInput + Cross(Vec3::Up(), ahead) * sideInput;
}

/// Degrees to the right, for who turns into a way that he sees like that.
inline float TurnInto(Vec3 localWay, float delta) {
    constexpr float MinExtraTurnSpeed = 180, MaxExtraTurnSpeed = 360;
    return std::atan2(localWay.x, localWay.z) * Lerp(MinExtraTurnSpeed, MaxExtraTurnSpeed, Clamp01(localWay.z)) * delta;
}

/// What somebody with his feet there stands on.
inline std::optional<Queries::Hit> FloorBelow(Vec3 feet, const Queries& queries, LayerMask ground) {
    constexpr float RayStart = 0.1f, RayLength = 0.5f;  // m
    return queries.Raycast({feet + Vec3(0, RayStart, 0), -Vec3::Up()}, RayLength, {ground, Triggers::Ignored});
}

}  // namespace Vontra::Zan::Mission::Common

namespace Vontra {
using namespace Zan::Mission::Common;
}
