/*
 * Turns two ends with widths into one box that stands between them and tapers.
 */
#include "engine/render/surfaces/Rod.h"

#include "engine/render/parts/PartLook.h"

namespace engine {

PartData MakeRod(const RodEnd& from, const RodEnd& to, Color color, float glow) {
    const Vec3 way = to.point - from.point;
    Part part;
    part.half = {from.width / 2, way.Length() / 2, from.width / 2};
    // From 0.2 to 0.1 the top shrinks to 0.5. A first width of 0 can't be divided by.
    const float narrower = from.width > 0 ? to.width / from.width : 1;
    part.top = {narrower, narrower};
    PartData data = LookOf(part, {'P', color, glow});
    SetPlace(data, Matrix::From((from.point + to.point) / 2, Quat::FromTo(Vec3::Up(), way)));
    return data;
}

}  // namespace engine
