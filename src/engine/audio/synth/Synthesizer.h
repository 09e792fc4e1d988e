#pragma once

#include "engine/audio/synth/Samples.h"
#include "engine/audio/synth/SoundRecipe.h"

namespace engine {

/// Makes a sound from its recipe, always the same for the same `variant`, which counts from 1.
/// `instruments` are the sounds that the tracks name, in the tracks' order.
Samples Synthesize(const SoundRecipe& recipe, int variant, const std::vector<const SoundRecipe*>& instruments);

}  // namespace engine
