#pragma once

#include "engine/math/Gradient.h"
#include "engine/render/particles/PartCloud.h"

namespace engine {

struct Part;
struct Paint;

/// One of the solids that each particle of an emitter consists of, or its light.
class ParticlePiece {
public:
    /// How many moments of a life differ in colour.
    static constexpr int Moments = 64;

    /// `softness` is that of the emitter.
    ParticlePiece(Stage& stage, const Part& part, const Paint& paint, float softness);
    void SetColors(const Gradient& overLife, Color tint);

    void Clear(int layer);
    /// One more particle; `place` says nothing of its size.
    void Add(const Matrix& place, Vec3 size, int moment);
    void AddLight(Vec3 at, float width, int moment);

private:
    PartCloud cloud;
    const Matrix place;  // in a particle of full size
    const Color color;
    PartData look;
    uint8_t colors[Moments + 1][4];
};

}  // namespace engine
