#pragma once

#include <optional>

#include "engine/math/Vec3.h"
#include "engine/render/PartData.h"

namespace engine {

/// What a camera looks at must not be covered: parts that come between fade, and so does what the camera stands in.
class SightLine {
public:
    SightLine() = default;
    /// `subject` is a place in or just above what it looks at.
    SightLine(Vec3 eye, std::optional<Vec3> subject);

    bool MayMeet(Vec3 center, float radius) const;
    /// How much of the part shows, from 0 to 1. `scale` is that of its model.
    float ShareOf(const PartData& part, float scale) const;

private:
    Vec3 from, way;  // m
    bool isClear = true;
};

}  // namespace engine
