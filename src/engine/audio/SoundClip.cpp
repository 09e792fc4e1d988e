#include "engine/audio/SoundClip.h"

#include <future>

#include "engine/audio/synth/Synthesizer.h"

namespace engine {

/// A sound of this length takes some milliseconds to make, which is too long within a frame.
constexpr float LongestMadAtOnce = 4;  // s

struct SoundClip::Making {
    const int variant;
    const SoundRecipe& recipe;
    const std::vector<const SoundRecipe*> instruments;
    std::future<Samples> coming;
    Samples samples;

    Samples Synthesize() const { return engine::Synthesize(recipe, variant, instruments); }
};

SoundClip::SoundClip(std::string name, int variant, const SoundRecipe& recipe, std::vector<const SoundRecipe*> instruments)
    : name(std::move(name)),
      length(recipe.Length()),
      making(new Making{variant, recipe, std::move(instruments), {}, {}}) {}

SoundClip::~SoundClip() = default;

const Samples* SoundClip::GetSamples(Patience patience) const {
    if (!making->samples.values.empty()) return &making->samples;
    if (length <= LongestMadAtOnce) {
        making->samples = making->Synthesize();
        return &making->samples;
    }
    if (!making->coming.valid()) {
        making->coming = std::async(std::launch::async, [this] { return making->Synthesize(); });
    }
    if (patience == Patience::ReturnsAtOnce &&
        making->coming.wait_for(std::chrono::seconds(0)) != std::future_status::ready) {
        return nullptr;
    }
    making->samples = making->coming.get();
    return &making->samples;
}

}  // namespace engine
