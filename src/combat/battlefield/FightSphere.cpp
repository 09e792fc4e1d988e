#include "combat/battlefield/FightSphere.h"

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::Battlefield {

FightSphere FightSphere::With(const FightSphere& other) const {
    if (Distance(Center, other.Center) < 1e-6f) return {Center, Max(Radius, other.Radius)};
    const Vec3 way = (Center - other.Center).Normalized();
    const auto farther = [this](Vec3 a, Vec3 b) { return Distance(b, Center) > Distance(a, Center) ? b : a; };
    const Vec3 a = farther(Center + way * Radius, other.Center + way * other.Radius);
    const Vec3 b = farther(Center - way * Radius, other.Center - way * other.Radius);
    const Vec3 middle = (a + b) / 2;
    return {middle, Distance(middle, a)};
}

}  // namespace Vontra::Zan::Mission::Battlefield
