/*
 * Finds sounds by name and builds each clip and recipe on first use; both are kept as long as this
 * object lives. Get splits off the variant behind "#", and GetRecipe reads and checks the file, so
 * that all variants of a sound and the tracks that play it share one recipe.
 */
#include "engine/audio/SoundClips.h"

#include <charconv>

#include "engine/audio/SoundClip.h"
#include "engine/audio/synth/Music.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"

namespace engine {

namespace {

/// The number behind "#", or 1; 0 for what is no number.
int VariantOf(const std::string& name, size_t mark) {
    if (mark == std::string::npos) return 1;
    int variant = 0;
    const char* const end = name.data() + name.size();
    // "#2" gives 2, while "#2b" stops before the end. "#" alone and numbers too large for an int
    // leave the variant at 0, which counts as no number.
    const bool whole = std::from_chars(name.data() + mark + 1, end, variant).ptr == end;
    return whole && variant > 0 ? variant : 0;
}

}  // namespace

SoundClips::SoundClips(const Files& files) : files(files) {}
SoundClips::~SoundClips() = default;

const SoundClip& SoundClips::Get(const std::string& name) {
    // This puts an empty entry in the map; if something throws below, it stays empty, and the next
    // call tries again.
    std::unique_ptr<SoundClip>& clip = clips[name];
    if (clip) return *clip;
    const size_t mark = name.find('#');
    const int variant = VariantOf(name, mark);
    if (variant == 0) throw DataError("sound \"" + name + "\": a number from 1 must follow the #");
    const SoundRecipe& recipe = GetRecipe(name.substr(0, mark));
    std::vector<const SoundRecipe*> instruments;
    // The pointers hold whatever the map adds later, since each recipe has its own memory. Tracks
    // of an instrument are not followed.
    for (const SoundTrack& track : recipe.tracks) instruments.push_back(&GetRecipe(track.sound));
    clip = std::make_unique<SoundClip>(name, variant, recipe, std::move(instruments));
    return *clip;
}

std::vector<std::string> SoundClips::Names() const { return files.List("sounds"); }

const SoundRecipe& SoundClips::GetRecipe(const std::string& name) {
    std::unique_ptr<SoundRecipe>& known = recipes[name];
    if (known) return *known;
    const std::string file = "sounds/" + name + ".json5";
    if (files.Find(file).empty()) {
        const std::vector<std::string> names = Names();
        throw DataError("no sound \"" + name + "\"" + DidYouMean(name, {names.begin(), names.end()}));
    }
    auto recipe = std::make_unique<SoundRecipe>();
    const Value value = files.Read(file);
    Reader reader(file);
    TypeIo<SoundRecipe>::Read(value, *recipe, reader);
    reader.ThrowMistakes();
    try {
        for (const SoundTrack& track : recipe->tracks) NotesOf(*recipe, track);
    } catch (const DataError& error) {
        throw DataError(file + ": " + error.what());
    }
    if (recipe->Length() <= 0) throw DataError(file + ": nothing tells when this sound ends");
    // Only a recipe that passed all checks is kept.
    known = std::move(recipe);
    return *known;
}

}  // namespace engine
