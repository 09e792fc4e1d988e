#include "world/city/scenery/Footprint.h"

#include <algorithm>

#include "world/city/CityStreet.h"

namespace Vontra::Zan::Mission::City {

namespace {

Vec2 Across(Vec2 along) { return {-along.y, along.x}; }

bool AreApart(const Footprint& a, const Footprint& b, Vec2 axis) {
    const auto reach = [axis](const Footprint& of) {
        return std::fabs(Dot(of.along, axis)) * of.half.x + std::fabs(Dot(Across(of.along), axis)) * of.half.y;
    };
    return std::fabs(Dot(a.middle - b.middle, axis)) >= reach(a) + reach(b);
}

}  // namespace

Footprint Footprint::Behind(Vec2 front, Vec3 looks, float width, float depth) {
    return {front - FromAbove(looks) * (depth / 2), FromAbove(RightOf(looks)), {width / 2, depth / 2}};
}

std::array<Vec2, 4> Footprint::Corners() const {
    const Vec2 x = along * half.x, y = Across(along) * half.y;
    return {middle - x - y, middle + x - y, middle + x + y, middle - x + y};
}

bool Footprint::Overlaps(const Footprint& other) const {
    const Vec2 axes[] = {along, Across(along), other.along, Across(other.along)};
    return std::ranges::none_of(axes, [&](Vec2 axis) { return AreApart(*this, other, axis); });
}

bool Footprint::Contains(Vec2 point) const {
    const Vec2 way = point - middle;
    return std::fabs(Dot(way, along)) <= half.x && std::fabs(Dot(way, Across(along))) <= half.y;
}

}  // namespace Vontra::Zan::Mission::City
