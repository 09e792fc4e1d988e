#pragma once

#include "engine/audio/synth/LayerRenderer.h"

namespace engine {

/// Strikes the layer's modes with its samples and returns what is heard of them; without modes the samples themselves.
std::vector<float> StrikeModes(const SoundLayer& layer, const Strike& strike, std::vector<float> blow);

}  // namespace engine
