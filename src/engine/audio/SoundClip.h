#pragma once

#include <memory>

#include "engine/data/Assets.h"

namespace engine {

struct Samples;
struct SoundRecipe;

/// A sound that can be played, written down in data as a recipe. Its samples are made when they are first needed.
class SoundClip {
public:
    static constexpr const char* Folder = "sounds";

    SoundClip();
    ~SoundClip();
    SoundClip(const SoundClip&) = delete;

    float Length() const { return length; }  ///< s
    bool IsLoop() const;                     ///< its end leads into its start
    const SoundRecipe& Recipe() const;

    enum class Patience { Waits, ReturnsAtOnce };
    /// Sounds that vary have a few variants, which take turns as `turn` counts on. Long sounds are made beside the
    /// game: null until they are there, unless the caller waits.
    const Samples* GetSamples(int turn, Patience patience) const;
    /// The sound device has a copy of these: the memory for a second one is freed, and they count as there.
    void HandOver(const Samples& samples) const;
    /// Lets go of its samples; they are made anew when they are needed.
    void Forget() const;

private:
    friend TypeIo<SoundClip>;
    struct Making;

    float length = 0;
    const std::unique_ptr<Making> making;
};

template <>
struct TypeIo<SoundClip> {
    static void Read(const Value& from, SoundClip& to, Reader& reader);
};

}  // namespace engine
