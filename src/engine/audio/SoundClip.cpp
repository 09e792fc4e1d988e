/*
 * Makes the samples of a sound from its recipe when they are first asked for. Read fills in recipe
 * and length; GetSamples then makes short sounds on the spot and long ones on another thread.
 * HandOver and Forget both free samples, the first so that they still count as there, the second
 * so that they are made again.
 */
#include "engine/audio/SoundClip.h"

#include <future>

#include "engine/audio/synth/Music.h"
#include "engine/audio/synth/Synthesizer.h"
#include "engine/data/Value.h"

namespace engine {

namespace {

constexpr int MostVariants = 4;
constexpr float LongestMadeAtOnce = 4;  // s; longer sounds take more milliseconds to make than a frame can spare

}  // namespace

struct SoundClip::Making {
    struct Variant {
        std::future<Samples> coming;
        Samples samples;
        // Tells samples that were given away from those not made yet, since both have no values.
        bool isHandedOver = false;
    };

    /// Copies, since this may outlive the other clips.
    std::vector<SoundRecipe> Instruments() const {
        std::vector<SoundRecipe> instruments;
        for (const SoundTrack& track : recipe.tracks) instruments.push_back(track.sound->Recipe());
        return instruments;
    }

    SoundRecipe recipe;
    Variant variants[MostVariants];
};

SoundClip::SoundClip() : making(new Making()) {}
SoundClip::~SoundClip() = default;

bool SoundClip::IsLoop() const { return making->recipe.loop; }
const SoundRecipe& SoundClip::Recipe() const { return making->recipe; }

const Samples* SoundClip::GetSamples(int turn, Patience patience) const {
    // Turn 6 takes variant 2; without variation all turns share variant 0.
    const int number = making->recipe.variation > 0 ? turn % MostVariants : 0;
    auto& [coming, samples, isHandedOver] = making->variants[number];
    // Once handed over, the values are empty, but the address still names the sound to the device.
    if (isHandedOver || !samples.values.empty()) return &samples;
    if (length <= LongestMadeAtOnce) {
        samples = Synthesize(making->recipe, making->Instruments(), number);
        return &samples;
    }
    if (!coming.valid()) {
        coming = std::async(std::launch::async, [recipe = making->recipe, instruments = making->Instruments(), number] {
            return Synthesize(recipe, instruments, number);
        });
    }
    const bool isThere = coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    if (patience == Patience::ReturnsAtOnce && !isThere) return nullptr;
    // This waits if need be and leaves the future invalid, so that a new making can begin after
    // Forget.
    samples = coming.get();
    return &samples;
}

void SoundClip::HandOver(const Samples& samples) const {
    for (Making::Variant& variant : making->variants) {
        if (&variant.samples != &samples) continue;
        // Swapping frees the memory, which clear() would keep.
        std::vector<int16_t>().swap(variant.samples.values);
        variant.isHandedOver = true;
    }
}

// A making that is under way goes on, and a later GetSamples takes its result.
void SoundClip::Forget() const {
    for (Making::Variant& variant : making->variants) {
        variant.samples = {};
        variant.isHandedOver = false;
    }
}

void TypeIo<SoundClip>::Read(const Value& from, SoundClip& to, Reader& reader) {
    SoundRecipe& recipe = to.making->recipe;
    TypeIo<SoundRecipe>::Read(from, recipe, reader);
    // Tracks without a sound must go, since Instruments() follows the pointer of each one that
    // stays.
    std::erase_if(recipe.tracks, [&](const SoundTrack& track) {
        try {
            NotesOf(recipe, track);
            return !track.sound;
        } catch (const DataError& error) {
            reader.Mistake(from, error.what());
            return true;
        }
    });
    if (recipe.Length() <= 0) {
        reader.Mistake(from, "nothing tells when this sound ends");
        recipe.length = 1;
    }
    to.length = recipe.Length();
}

}  // namespace engine
