#include "engine/render/Surface.h"

#include "engine/math/Scalar.h"
#include "engine/render/Stage.h"

namespace engine {

Surface::Surface(Stage& stage) : Member(stage.surfaces) {}

void Surface::Clear() {
    corners.clear();
    triangles.clear();
}

void Surface::AddQuad(const Corner (&around)[4]) {
    const uint32_t first = static_cast<uint32_t>(corners.size());
    corners.insert(corners.end(), std::begin(around), std::end(around));
    for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
}

Surface::Corner Surface::At(Vec3 point, Vec2 texel, Color color) {
    const auto byte = [](float part) { return static_cast<uint8_t>(Clamp01(part) * 255 + 0.5f); };
    return {point, texel, {byte(color.r), byte(color.g), byte(color.b), byte(color.a)}};
}

}  // namespace engine
