#include "engine/render/particles/ParticlePiece.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "engine/render/parts/PartLook.h"

namespace engine {

ParticlePiece::ParticlePiece(Stage& stage, const Part& part, const Paint& paint, float softness)
    : cloud(stage), place(part.place), color(paint.color), look(LookOf(part, paint)) {
    cloud.shape = part.shape;
    look.softness = static_cast<uint8_t>(Max(0, softness) * 255);
    look.hollowness = static_cast<uint8_t>(Max(0, -softness) * 255);
}

void ParticlePiece::SetColors(const Gradient& overLife, Color tint) {
    for (int i = 0; i <= Moments; ++i) {
        SetColor(look, overLife.Evaluate(static_cast<float>(i) / Moments) * tint * color);
        std::copy_n(look.color, 4, colors[i]);
    }
}

void ParticlePiece::Clear(int layer) {
    cloud.layer = layer;
    cloud.parts.clear();
    cloud.lights.clear();
}

void ParticlePiece::Add(const Matrix& particle, Vec3 size, int moment) {
    PartData& data = cloud.parts.emplace_back(look);
    std::copy_n(colors[moment], 4, data.color);
    data.half[0] *= size.x;
    data.half[1] *= size.y;
    data.half[2] *= size.z;
    for (float& shift : data.shift) shift *= size.x;
    data.rounding *= size.x;
    data.radius *= Max(size.x, Max(size.y, size.z));
    data.thickness *= size.y;
    SetPlace(data, particle * Matrix{place.right, place.up, place.forward, place.origin * size});
}

void ParticlePiece::AddLight(Vec3 at, float width, int moment) {
    const auto share = [&](int channel) { return static_cast<float>(colors[moment][channel]) / 255; };
    cloud.lights.push_back({at, width / 2, Color(share(0), share(1), share(2), share(3))});
}

}  // namespace engine
