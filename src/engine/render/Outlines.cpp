/*
 * Builds boxes and spheres from thin rods, which pile up in one cloud until Clear. While outlines
 * are off, AddWire drops them.
 */
#include "engine/render/Outlines.h"

#include "engine/render/surfaces/Rod.h"

namespace engine {

void Outlines::AddWire(Vec3 from, Vec3 to, Color color) {
    constexpr float Width = 0.04f, Glow = 1;  // m; as bright by night as by day
    if (areShown) wires.parts.push_back(MakeRod({from, Width}, {to, Width}, color, Glow));
}

void Outlines::AddBox(Vec3 center, Quat rotation, Vec3 size, Color color) {
    const auto corner = [&](int index) {
        // Each bit of the index picks a side of one axis: corner 5 lies at +x, -y, +z.
        const Vec3 side(index & 1 ? 0.5f : -0.5f, index & 2 ? 0.5f : -0.5f, index & 4 ? 0.5f : -0.5f);
        return center + rotation * Vec3(side.x * size.x, side.y * size.y, side.z * size.z);
    };
    for (int from = 0; from < 8; ++from) {
        for (const int axis : {1, 2, 4}) {
            // Only from the end whose bit is clear, so each of the 12 edges is drawn once.
            if (!(from & axis)) AddWire(corner(from), corner(from | axis), color);
        }
    }
}

/// As three circles.
void Outlines::AddSphere(Vec3 center, float radius, Color color) {
    constexpr int Pieces = 24;
    for (const Quat turn : {Quat(), Quat::Euler(90, 0, 0), Quat::Euler(0, 90, 0)}) {
        const auto point = [&](int piece) {
            return center +
                   turn * (Quat::Euler(0, 0, 360.0f * static_cast<float>(piece) / Pieces) * Vec3::Up()) * radius;
        };
        // The last piece ends at 360 degrees, which closes the circle.
        for (int i = 0; i < Pieces; ++i) AddWire(point(i), point(i + 1), color);
    }
}

}  // namespace engine
