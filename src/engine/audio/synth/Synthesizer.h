#pragma once

#include "engine/audio/synth/Samples.h"
#include "engine/audio/synth/SoundRecipe.h"

namespace engine {

/// Makes a sound from its recipe and those of its tracks' instruments, always the same for the same variant.
Samples Synthesize(const SoundRecipe& recipe, const std::vector<SoundRecipe>& instruments, int variant);

}  // namespace engine
