#include "engine/render/parts/PartLook.h"

#include "engine/math/Scalar.h"

namespace engine {

namespace {

uint8_t ToByte(float share) { return static_cast<uint8_t>(Clamp01(share) * 255 + 0.5f); }

}  // namespace

PartData LookOf(const Part& part, const Paint& paint) {
    PartData data{};
    data.half[0] = part.half.x;
    data.half[1] = part.half.y;
    data.half[2] = part.half.z;
    data.rounding = part.rounding;
    data.top[0] = part.top.x;
    data.top[1] = part.top.y;
    data.shift[0] = part.shift.x;
    data.shift[1] = part.shift.y;
    SetColor(data, paint.color);
    data.glow = ToByte(paint.glow / 4);
    const Vec3 reach = part.Reach();
    data.radius = reach.Length();
    data.thickness = Max(Min(reach.x, reach.y), Min(Max(reach.x, reach.y), reach.z));
    return data;
}

void SetColor(PartData& data, Color color) {
    data.color[0] = ToByte(color.r);
    data.color[1] = ToByte(color.g);
    data.color[2] = ToByte(color.b);
    data.color[3] = ToByte(color.a);
}

void SetPlace(PartData& data, const Matrix& place) {
    const Vec3 right = place.right, up = place.up, forward = place.forward, at = place.origin;
    const float rows[3][4] = {
        {right.x, up.x, forward.x, at.x}, {right.y, up.y, forward.y, at.y}, {right.z, up.z, forward.z, at.z}};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 4; ++column) data.rows[row][column] = rows[row][column];
    }
}

}  // namespace engine
