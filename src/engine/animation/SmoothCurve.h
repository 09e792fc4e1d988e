#pragma once

#include <vector>

#include "engine/math/Curve.h"

namespace engine {

enum class Repeat { Never, Forever };

/// Passes through all points without corners, and turns back only at points. A repeating one covers [0, 1] and goes on
/// at 1 as it began at 0.
Curve SmoothCurve(std::vector<Curve::Key> points, Repeat repeat);

}  // namespace engine
