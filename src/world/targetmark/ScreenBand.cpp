#include "world/targetmark/ScreenBand.h"

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::TargetMark {

namespace {

constexpr float Inset = 45;  // px

}  // namespace

Vec3 MarkerPosition(const View& view, Vec3 place) {
    Vec3 point = view.WorldToScreen(place);
    // What lies behind him shows at the lower edge, on the side to which he has to turn.
    if (point.z <= 0) point = {view.width - point.x, 0, 0};
    const Vec2 middle(view.width / 2, view.height / 2), way = Vec2(point.x, point.y) - middle;
    const Vec2 room = middle - Vec2(Inset, Inset);
    const float share = Min(way.x == 0 ? 1 : room.x / std::fabs(way.x), way.y == 0 ? 1 : room.y / std::fabs(way.y));
    if (share >= 1) return point;
    const Vec2 edge = middle + way * share;
    return {edge.x, edge.y, 0};
}

}  // namespace Vontra::Zan::Mission::TargetMark
