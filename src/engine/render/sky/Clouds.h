#pragma once

#include <vector>

#include "engine/render/parts/PartData.h"

namespace engine {

struct View;

/// Flat heaps of balls far above the camera, which drift with time: those that it sees.
std::vector<PartData> MakeClouds(int count, const View& view, float seconds);

}  // namespace engine
