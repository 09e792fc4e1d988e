#pragma once

#include "engine/audio/synth/SoundRecipe.h"

namespace engine {

/// One tone of a piece.
struct Note {
    float at;      ///< s from the start
    float length;  ///< s
    float pitch;   ///< against A4
    float volume;
};

/// Throws a DataError that names the text which can't be read.
std::vector<Note> NotesOf(const SoundRecipe& recipe, const SoundTrack& track);

}  // namespace engine
