#include "engine/render/passes/FrameBlock.h"

#include "engine/math/Color.h"
#include "engine/render/camera/View.h"
#include "engine/render/sky/Sky.h"

namespace engine {

namespace {

void Set(float (&to)[4], Vec3 v, float w) {
    to[0] = v.x;
    to[1] = v.y;
    to[2] = v.z;
    to[3] = w;
}

Vec3 ToLight(Color seen) { return {seen.r * seen.r, seen.g * seen.g, seen.b * seen.b}; }

/// Rows that a point (x, y, z, 1) is multiplied with, stored by columns as shaders want them.
void SetRows(float (&to)[16], const float (&rows)[4][4]) {
    for (int row = 0; row < 4; ++row) {
        for (int column = 0; column < 4; ++column) to[column * 4 + row] = rows[row][column];
    }
}

}  // namespace

void FrameBlock::WorldToClip(const View& view, float (&matrix)[16]) {
    const Matrix toView = Matrix::From(view.position, view.rotation).Inverse();
    const Vec3 right = toView.right, up = toView.up, forward = toView.forward, at = toView.origin;
    const Vec2 half = view.HalfExtent(1);
    const float sx = 1 / half.x, sy = 1 / half.y;
    // Depth from -1 at the near plane to 1 at the far one; perspective then divides by the depth in metres.
    const float deep = view.farPlane - view.nearPlane, both = view.farPlane + view.nearPlane;
    const bool flat = view.IsOrthographic();
    const float sz = flat ? 2 / deep : both / deep;
    const float offset = flat ? -both / deep : -2 * view.farPlane * view.nearPlane / deep;
    const float sw = flat ? 0 : 1;
    SetRows(matrix, {{right.x * sx, up.x * sx, forward.x * sx, at.x * sx},
                     {right.y * sy, up.y * sy, forward.y * sy, at.y * sy},
                     {right.z * sz, up.z * sz, forward.z * sz, at.z * sz + offset},
                     {right.z * sw, up.z * sw, forward.z * sw, flat ? 1 : at.z}});
}

void FrameBlock::SetView(const View& view) {
    WorldToClip(view, worldToClip);
    Set(eye, view.position, 0);
    sideLight[2] = view.IsOrthographic() ? 0 : 2 * view.HalfExtent(1).y / view.height;
}

void FrameBlock::SetSky(const Sky& sky) {
    Set(toSun, sky.ToSun(), sky.sheen);
    const Vec3 sunwards = sky.ToSun().Flat().Normalized();
    sideLight[0] = 0.16f * sunwards.z + 0.1f * sunwards.x;
    sideLight[1] = -0.16f * sunwards.x + 0.1f * sunwards.z;
    Set(sunLight, sky.sunLight, 0);
    Set(skyFill, sky.skyFill, sky.lamps);
    Set(groundFill, sky.groundFill, sky.litWindows);
    Set(zenith, ToLight(sky.zenith), sky.hazeDistance * sky.hazeDistance);
    Set(horizon, ToLight(sky.horizon), 0);
    Set(sunGlow, sky.glow, 0);
    Set(lampMap, {}, 0);
}

void FrameBlock::ClipToRay(const View& view, float (&matrix)[16]) {
    const Vec2 half = view.HalfExtent(1);
    const Vec3 right = view.rotation * Vec3(half.x, 0, 0), up = view.rotation * Vec3(0, half.y, 0);
    const Vec3 forward = view.rotation * Vec3::Forward();
    SetRows(
        matrix,
        {{right.x, up.x, 0, forward.x}, {right.y, up.y, 0, forward.y}, {right.z, up.z, 0, forward.z}, {0, 0, 0, 1}});
}

}  // namespace engine
