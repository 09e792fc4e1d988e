#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/Vec2.h"

namespace engine {

/// The corners of a shape, clockwise as it is seen (y points down).
using Outline = std::vector<Vec2>;

/// Turned round if it runs the other way; corners without a distance between them are merged.
Outline Clockwise(const Outline& points);
/// Each edge moved outwards by a distance of its own: `distances[i]` is that of the edge after corner i.
/// Very sharp corners are kept short.
Outline Moved(const Outline& outline, const std::vector<float>& distances);
/// Three indices a triangle.
std::vector<uint32_t> Triangulate(const Outline& outline);

}  // namespace engine
