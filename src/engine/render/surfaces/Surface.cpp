/*
 * Holds corners and triangles for its owners to fill; Clear leaves texture, light, order and layer
 * as they are.
 */
#include "engine/render/surfaces/Surface.h"

#include "engine/math/Scalar.h"
#include "engine/render/Stage.h"

namespace engine {

Surface::Surface(Stage& stage) : Member(stage.surfaces) {}

void Surface::Clear() {
    corners.clear();
    triangles.clear();
}

Surface::Corner Surface::At(Vec3 point, Vec2 texel, Color color) {
    // Clamped before the cast, as a byte can't hold more than 255; adding 0.5 rounds, so 0.5 gives
    // 128.
    const auto byte = [](float part) { return static_cast<uint8_t>(Clamp01(part) * 255 + 0.5f); };
    return {point, texel, {byte(color.r), byte(color.g), byte(color.b), byte(color.a)}};
}

}  // namespace engine
