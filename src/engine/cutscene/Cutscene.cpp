/*
 * Reads a cutscene's tracks from data and clones them for players, so that these share what was
 * loaded but not the state of a running track.
 */
#include "engine/cutscene/Cutscene.h"

#include "engine/data/Kinds.h"
#include "engine/data/Value.h"
#include "engine/math/Scalar.h"

namespace engine {

std::vector<std::unique_ptr<CutsceneTrack>> Cutscene::CopyTracks() const {
    std::vector<std::unique_ptr<CutsceneTrack>> copies;
    for (const auto& track : tracks) {
        const Class& type = track->GetClass();
        copies.emplace_back(dynamic_cast<CutsceneTrack*>(type.Create()));
        // Gives the start of the complete object, whatever base the pointer has; fields are found
        // from there.
        const void* const from = dynamic_cast<const void*>(track.get());
        void* const to = dynamic_cast<void*>(copies.back().get());
        // Only described fields are copied; the rest keeps the values that Create gave it.
        for (const Field& field : type.GetDescription().Fields()) field.type().copy(field.In(from), field.In(to));
    }
    return copies;
}

void TypeIo<Cutscene>::Read(const Value& from, Cutscene& to, Reader& reader) {
    const Value* const tracks = from.Find("tracks");
    if (!tracks || !tracks->AsList()) return reader.WrongKind(from, "a cutscene with a list of \"tracks\"");
    for (const Value& each : *tracks->AsList()) {
        if (auto track = ReadKind<CutsceneTrack>(each, "track", reader)) to.tracks.push_back(std::move(track));
    }
    // Comes before the file's own duration, which thus wins even when shorter: clips ending at 3
    // and 5 give 5, but "duration: 4" makes it 4.
    for (const auto& track : to.tracks) to.duration = Max(to.duration, track->End());
    if (const Value* duration = from.Find("duration")) TypeIo<float>::Read(*duration, to.duration, reader);
}

}  // namespace engine
