#pragma once

#include <optional>

#include "engine/math/Vec3.h"
#include "engine/render/PartData.h"

namespace engine {

/// What a camera looks at must not be covered: parts that come between fade, and so do what the camera stands in and
/// whoever walks past right before it.
class SightLine {
public:
    SightLine() = default;
    /// `subject` is a place in or just above what it looks at.
    SightLine(Vec3 eye, std::optional<Vec3> subject);

    bool MayMeet(Vec3 center, float radius) const;
    /// How much of the part shows, from 0 to 1. `scale` is that of its model.
    float ShareOf(const PartData& part, float scale) const;
    /// How much a whole model shows: people and other things of their size don't fill the picture.
    float ShareOf(Vec3 center, float radius) const;

private:
    Vec3 from, way, subject;  // m
    bool isClear = true;
};

}  // namespace engine
