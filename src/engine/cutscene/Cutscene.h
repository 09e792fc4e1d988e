#pragma once

#include <memory>

#include "engine/cutscene/CutsceneTrack.h"
#include "engine/data/Assets.h"

namespace engine {

/// What a cutscene shows, from data/cutscenes:
///     {tracks: [{type: "ActivityTrack", target: "Door", clips: [{start: 1, length: 2}]}, ...]}
struct Cutscene {
    static constexpr const char* Folder = "cutscenes";

    float duration = 0;  ///< s; unless the file says otherwise, until the last clip ends
    std::vector<std::unique_ptr<CutsceneTrack>> tracks;

    /// Each player has its own tracks, which remember what they do.
    std::vector<std::unique_ptr<CutsceneTrack>> CopyTracks() const;
};

DECLARE_TYPE_READ(Cutscene)

}  // namespace engine
